// A walk. Each round of the animated loop is a step, and each step is faster than the last.
#include "api/tower/tower.h"
#include "basics/kept_objects.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "master/tower/tower_lotteries.h"
#include "modes/tower/climb/climb_screen.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/tower_ways.h"
#include "sound/audio_access.h"
#include "sound/players/sound_player.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"

namespace velden {
namespace {

using Timeline = TowerProgressTimeline;
using Sound = SoundNumbers::SndTower;
using enum EnumTowerFloorEventType;

constexpr float WalkingSpeed = 1.5f, SpeedPerStep = 0.1f, TopSpeed = 3, RateSeconds = 1.5f;

void PlayTowerSe(std::int32_t sound) { Audio::TowerSoundPlayer()->Request(sound); }

EnumTowerFloorEventType KindOfEvent(int index) {
  auto& events = TowerCommon::state->TowerFloorEventList;
  bool isThere = index < events.Count() && events[index];
  return isThere ? static_cast<EnumTowerFloorEventType>(events[index]->EventType) : NONE;
}

}  // namespace

float ClimbScreen::StepSpeed() const {
  return std::min(_walkSpeed + static_cast<float>(_eventCount) * SpeedPerStep, TopSpeed);
}

void ClimbScreen::OnLanternClicked() {
  if (_isWalking) {
    if (std::exchange(_shallStop, true)) return;
    PlaySe(Se::SND_SYSTEM_TOWER_LANTERN_PUSH_STOP);
    _lanternAnimator->Play("Normal");
  } else if (!_progress || _progress->HasEnded()) {
    StartTask(Depart());
  }
}

Task ClimbScreen::Depart() {
  if (co_await TowerWays::LeaveEndedTower(this)) co_return;
  if (TowerSchedule::HasGroupExpired() && TowerFloors::IsDefeatUnseen()) {
    co_await TowerWays::LeaveForResult(this, /*fades=*/true).IgnoringResult();
  } else if (!CanStep()) {
    PlaySe(Se::SND_SYSTEM_TOWER_LANTERN_PUSH_EMPTY);
    co_await Open<ExplorationStaminaRecoveryModal>(ExplorationStaminaRecoveryModal::PREFAB);
  } else {
    co_await Walk();
  }
}

Task ClimbScreen::Walk() {
  std::optional<BackKeyBlock> backKey(std::in_place);
  _isWalking = true;
  _shallStop = false;
  _walkSpeed = WalkingSpeed;
  PlaySe(Se::SND_SYSTEM_TOWER_LANTERN_PUSH);
  SetLantern(Lantern::BURNING);
  FooterMenu::Instance()->Hide();
  _menuButton->interactable = _howToButton->interactable = false;
  _sideButtons->SetActive(false);
  std::optional<SoundHold> hum;
  while (!MustEndWalk()) {
    if (!_eventCount) hum.emplace(Audio::TowerSoundPlayer(), Sound::SND_TOWER_LANTERN_PUSHLOOP);
    TakeStep();
    while (!MustEndWalk() && !_progress->WantsNextEvent()) co_await NextFrame();
  }
  _isWalking = _shallStop = false;
  hum.reset();
  backKey.reset();  // the back key can close what follows
  if (_eventCount)
    co_await SettleWalk().IgnoringResult();
  else
    BecomeReady();
}

int ClimbScreen::NextEventIndex() const { return !_eventCount && KindOfEvent(0) == START ? 1 : _eventCount; }

bool ClimbScreen::MustEndWalk() const {
  return _shallStop || _isEncounter || _isAtBoss || _isAtGoal || !CanStep() || _floorProgress >= FullRate ||
         NextEventIndex() >= TowerCommon::state->TowerFloorEventList.Count();
}

void ClimbScreen::TakeStep() {
  const TowerState& tower = *TowerCommon::state;
  if (_eventCount) {
    PlayTowerSe(Sound::SND_TOWER_LANTERN_BURNCYCLE);
  } else {
    PlayTowerSe(Sound::SND_TOWER_TAG_RUNSTART);
    _findsAnimator->Play("In");
  }
  _rateFrom = _shownProgress;
  _rateSeconds = 0;
  _rateDuration = RateSeconds;
  _floorProgress = std::min(_floorProgress + tower.ProgressPerStep, FullRate);
  _spentStamina += _stepCost;
  _staminaPopTemplate.Create(_staminaPopBlock.get())->SetStamina(static_cast<std::int32_t>(_stepCost));

  _eventCount = NextEventIndex();
  QueueStep(tower.TowerFloorEventList[_eventCount++]);
  if (_floorProgress < FullRate) return;
  EnumTowerFloorEventType closing = KindOfEvent(_eventCount);
  if (_isEncounter)
    _closesAfterEncounter = true;  // the floor is closed once the encounter is over
  else if (!_isAtGoal && !_isAtBoss && (closing == GOAL || closing == FLOOR_BOSS))
    QueueStep(tower.TowerFloorEventList[_eventCount++]);
}

// A goal or a fall that comes before the floor has been explored is a plain step.
void ClimbScreen::QueueStep(const Ref<CommonTowerFloorEvent>& event) {
  using enum ClimbSection;
  auto kind = event ? static_cast<EnumTowerFloorEventType>(event->EventType) : NONE;
  auto section = STEP_LOOP;
  if (kind == GROUP_BOSS) {
    section = STEP_ENCOUNTER;
    _isEncounter = true;
  } else if (kind == FLOOR_BOSS) {
    section = STEP_FLOOR_BOSS;
    _isAtBoss = true;
  } else if (kind >= FALL_DOWN && _floorProgress >= FullRate) {
    section = STEP_GOAL;
    _isAtGoal = true;
  }
  auto start = [this, isStep = section == STEP_LOOP] {
    if (!isStep) Hide();
  };
  auto end = [this, kind, event] { CountFind(kind, event); };
  _progress->Enqueue({section, event, Guard(this, end), Guard(this, start), StepSpeed()});
}

void ClimbScreen::CountFind(EnumTowerFloorEventType kind, const Ref<CommonTowerFloorEvent>& event) {
  auto count = [&](EnumTowerFloorEventType counted, int& number, const Part<Animator>& picture) {
    if (kind != counted) return;
    ++number;
    picture->Play("get");
  };
  count(TREASURE, _treasures, _treasureAnimator);
  count(BLESS, _blessings, _blessingAnimator);
  count(FRIEND, _friends, _friendAnimator);
  _climbGaugeAnimator->Play("full");
  if (kind != TREASURE || !event->Item) return;
  _foundItems.Add(event->Item);
  _foundItemStrip->Set(_foundItems);
}

}  // namespace velden
