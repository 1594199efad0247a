#include "battle/messages/field_banners.h"

#include <cmath>

#include "api/quest/battle_start.h"
#include "battle/staging/battle_sounds.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/wave_counter.h"
#include "combat/units/battle_units.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "master/battle/blocks.h"
#include "sound/audio.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

using BannerSound = SoundNumbers::SndBtlUi;
using TowerSound = SoundNumbers::SndBtlTowerUi;
using DisasterSound = SoundNumbers::SndBtlDisasterUi;

bool IsSoloRaid() {
  return BattleCommon::QuestManager->GetBattleCategory() == QuestManager::BATTLE_CATEGORY::SOLO_RAID_BATTLE;
}

void PlayBannerSound(int soundNumber) { BattleSounds::PlayUiSound(UiSounds::COMMON, soundNumber); }

Task PlayDisasterSound(float delay, int soundNumber) {
  co_await Seconds(delay);
  BattleSounds::PlayUiSound(UiSounds::DISASTER, soundNumber);
}

}  // namespace

VELDEN_COMPONENT(FieldBanner, "UIBattleCall")
VELDEN_COMPONENT(TurnBanner, "UIBattleCallTurnStartController")
VELDEN_COMPONENT(BossBanner, "UIBattleCallBossBattleController")
VELDEN_COMPONENT(WaveWipe, "UIBattleWipeAnimationController")
VELDEN_COMPONENT(RaidBossBanner, "UIBattleCallRaidBossBattleController")
VELDEN_COMPONENT(DisasterBossBanner, "UIBattleCallDragonBossBattleController")
VELDEN_COMPONENT(DisasterClearBanner, "UIBattleCallDragonQuestClearController")

void FieldBanner::Begin(bool staysUntilTold) {
  gameObject().SetActive(true);
  Get<Animator>()->Play("In");
  State = STATE::IN;
  _secondsStayed = 0;
  _staysUntilTold = staysUntilTold;
}

void FieldBanner::Leave() {
  if (State == STATE::HIDDEN || State == STATE::OUT) return;
  State = STATE::OUT;
  Get<Animator>()->Play("Out");
  OnLeave();
}

void FieldBanner::Hide() {
  State = STATE::HIDDEN;
  gameObject().SetActive(false);
}

void FieldBanner::Update() {
  SteadyPaceComponent::Update();
  if (State == STATE::IN && Get<Animator>()->IsIn("Stay")) State = STATE::STAY;
  if (State == STATE::OUT && Get<Animator>()->IsIn("Wait")) Hide();
  if (State != STATE::STAY) return;
  _secondsStayed += World::Current().deltaTime;
  if (_secondsStayed < secondsToStay) return;
  if (_staysUntilTold)
    State = STATE::KEPT;
  else
    Leave();
}

void TurnBanner::AnnounceTurn(const cue::TurnAnnouncement& turn) {
  constexpr int MostShownTurns = 4;
  if (turn.areTurnsOver)
    PlayAndKeep();
  else
    Play();
  _counter->Show(turn.numbers);
  PlayBannerSound(BannerSound::SND_BTL_UI_TURN);

  bool isRaid = BattleCommon::IsRaidBattle();
  int remaining = BattleCommon::Battle->judge.TurnsLeft();
  _turnOverCountBaseImage->gameObject().SetActive(remaining >= 0 && remaining <= MostShownTurns);
  _turnOverCountBaseImage->SetSpriteName(isRaid ? "base_turnover_count_tower" : "base_turnover_count");
  _turnsLeftWord->SetActive(remaining > 0);
  _turnsLeftText->text = remaining > 0 ? ToText(remaining) : String("最後の");

  String condition = turn.numbers.turn == 1 ? BattleCommon::QuestManager->GetCurrentLoseConditionText() : String("");
  _loseConditionBlock->SetActive(!condition.IsNullOrEmpty());
  _loseConditionTitleText->text = isRaid ? "守護竜撤退条件" : "失敗条件";
  _loseConditionText->text = condition;
}

void BossBanner::AnnounceBoss() {
  Play();
  PlayBannerSound(BannerSound::SND_BTL_UI_WARNING);
}

void WaveWipe::Created() { KeepPaceOf(Get<Animator>()); }

void WaveWipe::CoverScreen() {
  PlayAndKeep();
  ShowBackground();
  ShowRunners();
  PlayBannerSound(BannerSound::SND_BTL_UI_WAVE_CHANGE_IN);
}

void WaveWipe::ShowBackground() {
  const auto& wave = BattleCommon::QuestManager->BlockList[BattleCommon::Battle->waves.WaveNo - 1];
  auto background = MasterBattleBackground::Instance().Get(wave->MasterBattleBackgroundId);
  _background->gameObject().SetActive(false);
  if (background) _backgroundSprite.Load(_background, ResourceCommon::GetBackgroundGroundPath(background->Resource));
}

void WaveWipe::ShowRunners() const {
  for (int next = 0; const auto& runner : _runners) {
    const UnitList& party = BattleCommon::Battle->units.PlayerList;
    while (next < party.Count() && party[next]->IsDeadOrVanished()) ++next;
    runner->gameObject().SetActive(next < party.Count());
    if (next < party.Count()) runner->Show(party[next]->RiderPerson, party[next]->TavrinSpecies);
    ++next;
  }
}

void WaveWipe::Update() {
  constexpr float StridesPerSecond = 12;
  FieldBanner::Update();
  for (int offset = 0; const auto& runner : _runners)
    runner->stride = static_cast<float>(std::fmod(World::Current().unscaledTime * StridesPerSecond, 4)) + offset++;
}

void WaveWipe::UncoverScreen() {
  Leave();
  PlayBannerSound(BannerSound::SND_BTL_UI_WAVE_CHANGE);
}

bool NamedBossBanner::PlayWithName() {
  const BaseBattleUnit* boss = BattleCommon::Battle->units.GetBossUnit();
  if (!boss) return false;
  _bossNameText->text = boss->TavrinName;
  Play();
  return true;
}

void RaidBossBanner::AnnounceBoss() {
  if (!PlayWithName()) return;
  BattleSounds::PlayUiSound(UiSounds::TOWER, IsSoloRaid() ? TowerSound::SND_BTL_UI_TOWER_GUARDIAN_LOGO_IN
                                                          : TowerSound::SND_BTL_UI_TOWER_RAID_LOGO_IN);
}

void RaidBossBanner::OnLeave() {
  BattleSounds::PlayUiSound(UiSounds::TOWER, IsSoloRaid() ? TowerSound::SND_BTL_UI_TOWER_GUARDIAN_LOGO_OUT
                                                          : TowerSound::SND_BTL_UI_TOWER_RAID_LOGO_OUT);
}

void DisasterBossBanner::AnnounceBoss() {
  if (!PlayWithName()) return;
  StartTask(PlayDisasterSound(_dragonBossSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_LOGO));
  StartTask(PlayDisasterSound(_bossNameSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_MONSTER_LOGO));
}

void DisasterClearBanner::AnnounceClear() {
  Play();
  StartTask(PlayDisasterSound(_questClearSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_WIN));
}

}  // namespace velden
