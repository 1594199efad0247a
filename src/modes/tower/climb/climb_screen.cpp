// What the climb's screen shows while nobody walks.
#include "modes/tower/climb/climb_screen.h"

#include "api/tower/tower.h"
#include "basics/helper_behaviors.h"
#include "basics/kept_objects.h"
#include "basics/utility.h"
#include "engine/ui/theme.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "master/system/constants.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/progress/progress_timeline.h"
#include "net/error_popup.h"
#include "sound/audio_access.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "sound/sound_numbers.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/modes/tower_stats.h"

namespace velden {

VELDEN_COMPONENT(ClimbScreen, "UICanvasClimbHomeController")

namespace {

constexpr const char* LanternStates[] = {"Normal", "Pressed", "Disabled"};

String RateText(float rate) { return Format("探索率{0:F2}%", std::floor(rate) / 100); }

}  // namespace

Ptr<TowerMenuPanel> ClimbScreen::TowerMenu() { return KeptObjects::Instance()->Get<TowerMenuPanel>(); }

void ClimbScreen::Created() {
  _progress = TowerProgressTimeline::Find();
  BindButtons();
  ResetWalk();
  UpdateTexts();
  _lanternAnimator->Play("Disabled", /*layer=*/0, /*normalizedTime=*/1);
  Hide();
}

// Called after each walk: resets everything that the walk has counted.
void ClimbScreen::ResetWalk() {
  TowerState& tower = *TowerCommon::state;
  _foundItems.Clear();
  _foundItemStrip->Set(_foundItems);
  _stepCost = ConstantOf(EnumConfig::CONSUME_STAMINA_PER_STEP);
  _spentStamina = 0;
  _floorProgress = tower.FloorProgress;
  if (_rateSeconds >= _rateDuration) _shownProgress = static_cast<float>(_floorProgress);
  _eventCount = _treasures = _blessings = _friends = 0;
  _isEncounter = _isAtBoss = _isAtGoal = _closesAfterEncounter = false;
  _stepGauge->fillAmount = 0;
  ShowFloor();
}

void ClimbScreen::ShowFloor() {
  const TowerState& tower = *TowerCommon::state;
  _floorNumText->text = ToText(tower.Floor);
  _floorSprite.Load(_floorAtlas, TowerFloors::BandPicture(TowerCommon::CurrentTowerId()));
  std::int64_t own = TowerStats::ExplorationPower(), recommended = tower.RecomCombatPower;
  _explorationPowerText->text = ToText(own);
  _recommendedPowerText->text = ToText(recommended);
  _recommendedPowerText->color = own < recommended ? theme::LightCrimson : theme::LightGold;
  _lowPowerNote->SetActive(own < recommended);
  _highPowerNote->SetActive(own >= recommended);
  _progressPerStepText->text = TowerFloors::ProgressPerStepText();
}

void ClimbScreen::Update() {
  if (_rateSeconds < _rateDuration) {  // the shown rate follows the true one, in whole hundredths
    _rateSeconds += gameObject().world().deltaTime * StepSpeed();
    float fraction = std::min(_rateSeconds / _rateDuration, 1.0f);
    _shownProgress = std::floor(std::lerp(_rateFrom, static_cast<float>(_floorProgress), fraction));
  }
  if (_isWalking && _progress) _stepGauge->fillAmount = _progress->StepProgress();
  bool isAsked = bool(ErrorPopup::Current());
  if (_isSettling && !_loading && !isAsked && (!_progress || _progress->HasEnded())) _loading.emplace();
  if (_lantern != Lantern::BURNING && _canvasGroup->IsSeen() && !OpenList::IsAnyOpen())
    SetLantern(CanStep() ? Lantern::READY : Lantern::OUT);
  UpdateTexts();
}

void ClimbScreen::UpdateTexts() {
  const TowerState& tower = *TowerCommon::state;
  if (!_isSettling) _shownStamina = RemainingStamina();  // while settling, the servers send a new value
  _explorationRateText->text = RateText(_shownProgress);
  _explorationGauge->fillAmount = _shownProgress / static_cast<float>(FullRate);
  _towerStaminaText->text = Format(
      "{0}/{1}", TowerStaminaClock::ShownTowerStamina(_shownStamina, tower.TowerStaminaMax), tower.TowerStaminaMax);
  if (auto clock = KeptObjects::Instance()->Get<TowerStaminaClock>())
    _towerStaminaCountdown->text = clock->TowerStaminaCountdown();
  String timeLeft = TowerSchedule::TowerTimeLeftText();
  _holdingPeriodBlock->SetActive(!timeLeft.IsNullOrEmpty());
  _holdingPeriodText->text = timeLeft;
  _treasureCountText->text = ToText(_treasures);
  _blessingCountText->text = ToText(_blessings);
  _friendCountText->text = ToText(_friends);
}

std::uint32_t ClimbScreen::RemainingStamina() const {
  std::uint32_t now = TowerStaminaClock::TowerStaminaNow();
  return now - std::min(now, _spentStamina);
}

// ---- the screen and its lantern

void ClimbScreen::Show() { _hidden.reset(); }
void ClimbScreen::Hide() { _hidden.emplace(*_canvasGroup); }

void ClimbScreen::SetLantern(Lantern state) {
  using Sound = SoundNumbers::SndTower;
  Lantern before = std::exchange(_lantern, state);
  if (before == state) return;
  _lanternAnimator->Play(LanternStates[static_cast<int>(state)]);
  if (before == Lantern::BURNING && state == Lantern::READY) return;  // it burns on
  Audio::TowerSoundPlayer()->Request(state == Lantern::READY     ? Sound::SND_TOWER_LANTERN_IGNITION
                                     : state == Lantern::BURNING ? Sound::SND_TOWER_LANTERN_BURNSTART
                                                                 : Sound::SND_TOWER_LANTERN_BURNEND);
}

void ClimbScreen::BecomeReady() {
  FooterMenu::Instance()->Show();
  StartTask(TowerMenuPanel::ShowBadge(this, _menuBadge.get()));
  _menuButton->interactable = _howToButton->interactable = true;
  _sideButtons->SetActive(true);
  _towerLogTicker->SetActive(TowerCommon::state->UserLogList.Count() > 0);
  auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false);
  _raidButton->gameObject().SetActive(TowerCommon::state->ShowsRaidButton);
  _raidBoss->Set(boss);
  _raidGroupButton->gameObject().SetActive(bool(boss));
  if (!_findsAnimator->IsIn("Wait")) _findsAnimator->Play("Out");
  SetLantern(CanStep() ? Lantern::READY : Lantern::OUT);
  Show();
}

}  // namespace velden
