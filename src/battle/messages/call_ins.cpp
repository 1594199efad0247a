#include "battle/messages/call_ins.h"

#include <cmath>

#include "api/quest/battle_start.h"
#include "battle/staging/battle_audio_controller.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/wave_controller.h"
#include "combat/units/battle_unit_controller.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "master/battle/blocks.h"
#include "sound/audio.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

using CallSound = SoundNumbers::SndBtlUi;
using TowerSound = SoundNumbers::SndBtlTowerUi;
using DisasterSound = SoundNumbers::SndBtlDisasterUi;

bool IsSoloRaid() {
  return BattleCommon::QuestManager->GetBattleCategory() == QuestManager::BATTLE_CATEGORY::SOLO_RAID_BATTLE;
}

void PlayCallSound(int reqNo) { BattleAudioController::PlayUiSound(UiSounds::COMMON, reqNo); }

Task PlayDisasterSound(float delay, int reqNo) {
  co_await Seconds(delay);
  BattleAudioController::PlayUiSound(UiSounds::DISASTER, reqNo);
}

}  // namespace

VELDEN_COMPONENT(UIBattleCall)
VELDEN_COMPONENT(UIBattleCallTurnStartController)
VELDEN_COMPONENT(UIBattleCallBossBattleController)
VELDEN_COMPONENT(UIBattleWipeAnimationController)
VELDEN_COMPONENT(UIBattleCallRaidBossBattleController)
VELDEN_COMPONENT(UIBattleCallDragonBossBattleController)
VELDEN_COMPONENT(UIBattleCallDragonQuestClearController)

void UIBattleCall::Begin(bool isKept) {
  gameObject().SetActive(true);
  Get<Animator>()->Play("In");
  State = STATE::IN;
  _secondsStayed = 0;
  _isKept = isKept;
}

void UIBattleCall::Leave() {
  if (State == STATE::DISABLE || State == STATE::OUT) return;
  State = STATE::OUT;
  Get<Animator>()->Play("Out");
  OnLeave();
}

void UIBattleCall::Disable() {
  State = STATE::DISABLE;
  gameObject().SetActive(false);
}

void UIBattleCall::Update() {
  UnscaledAnimations::Update();
  if (State == STATE::IN && Get<Animator>()->IsIn("Stay")) State = STATE::STAY;
  if (State == STATE::OUT && Get<Animator>()->IsIn("Wait")) Disable();
  if (State != STATE::STAY) return;
  _secondsStayed += World::Current().deltaTime;
  if (_secondsStayed < secondsToStay) return;
  if (_isKept)
    State = STATE::KEEP;
  else
    Leave();
}

void UIBattleCallTurnStartController::PlayTurnCall(const cue::TurnCall& call) {
  constexpr int CountedTurns = 4;
  if (call.isTurnOver)
    PlayAndKeep();
  else
    Play();
  _counter->Show(call.numbers);
  PlayCallSound(CallSound::SND_BTL_UI_TURN);

  bool isRaid = BattleCommon::IsRaidBattle();
  int remaining = BattleCommon::Battle->judge.TurnsLeft();
  _turnOverCountBaseImage->gameObject().SetActive(remaining >= 0 && remaining <= CountedTurns);
  _turnOverCountBaseImage->SetSpriteName(isRaid ? "base_turnover_count_tower" : "base_turnover_count");
  _turnsLeftWord->SetActive(remaining > 0);
  _TurnOverCount->text = remaining > 0 ? ToText(remaining) : String("最後の");

  String condition = call.numbers.turn == 1 ? BattleCommon::QuestManager->GetCurrentLoseConditionText() : String("");
  _LoseConditionBaseObj->SetActive(!condition.IsNullOrEmpty());
  _LoseConditionTitleText->text = isRaid ? "守護竜撤退条件" : "失敗条件";
  _LoseConditionText->text = condition;
}

void UIBattleCallBossBattleController::PlayBossCall() {
  Play();
  PlayCallSound(CallSound::SND_BTL_UI_WARNING);
}

void UIBattleWipeAnimationController::Created() { AddUnscaled(Get<Animator>()); }

void UIBattleWipeAnimationController::CoverScreen() {
  PlayAndKeep();
  ShowPlace();
  ShowRunners();
  PlayCallSound(CallSound::SND_BTL_UI_WAVE_CHANGE_IN);
}

void UIBattleWipeAnimationController::ShowPlace() {
  const auto& wave = BattleCommon::QuestManager->BlockList[BattleCommon::Battle->waves.WaveNo - 1];
  auto place = MasterBattleBackground::Instance().Get(wave->MasterBattleBackgroundId);
  _place->gameObject().SetActive(false);
  if (place) _placeSprite.Load(_place, ResourceCommon::GetBackgroundGroundPath(place->Resource));
}

void UIBattleWipeAnimationController::ShowRunners() const {
  for (int next = 0; const auto& runner : _runners) {
    const UnitList& party = BattleCommon::Battle->units.PlayerList;
    while (next < party.Count() && party[next]->IsDeadOrVanished()) ++next;
    runner->gameObject().SetActive(next < party.Count());
    if (next < party.Count()) runner->Show(party[next]->RiderCategoryRecord, party[next]->TavrinCategoryRecord);
    ++next;
  }
}

void UIBattleWipeAnimationController::Update() {
  constexpr float StridesPerSecond = 12;
  UIBattleCall::Update();
  for (int offset = 0; const auto& runner : _runners)
    runner->stride = static_cast<float>(std::fmod(World::Current().unscaledTime * StridesPerSecond, 4)) + offset++;
}

void UIBattleWipeAnimationController::UncoverScreen() {
  Leave();
  PlayCallSound(CallSound::SND_BTL_UI_WAVE_CHANGE);
}

bool UIBattleCallNamedBossController::PlayWithName() {
  const BaseBattleUnit* boss = BattleCommon::Battle->units.GetBossUnit();
  if (!boss) return false;
  _bossNameText->text = boss->TavrinName;
  Play();
  return true;
}

void UIBattleCallRaidBossBattleController::PlayBossCall() {
  if (!PlayWithName()) return;
  BattleAudioController::PlayUiSound(UiSounds::TOWER, IsSoloRaid() ? TowerSound::SND_BTL_UI_TOWER_GUARDIAN_LOGO_IN
                                                                   : TowerSound::SND_BTL_UI_TOWER_RAID_LOGO_IN);
}

void UIBattleCallRaidBossBattleController::OnLeave() {
  BattleAudioController::PlayUiSound(UiSounds::TOWER, IsSoloRaid() ? TowerSound::SND_BTL_UI_TOWER_GUARDIAN_LOGO_OUT
                                                                   : TowerSound::SND_BTL_UI_TOWER_RAID_LOGO_OUT);
}

void UIBattleCallDragonBossBattleController::PlayBossCall() {
  if (!PlayWithName()) return;
  StartTask(PlayDisasterSound(_dragonBossSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_LOGO));
  StartTask(PlayDisasterSound(_bossNameSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_MONSTER_LOGO));
}

void UIBattleCallDragonQuestClearController::Setup() {
  Play();
  StartTask(PlayDisasterSound(_questClearSeRequestTime, DisasterSound::SND_BTL_UI_DISASTER_WIN));
}

}  // namespace velden
