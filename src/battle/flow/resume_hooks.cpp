// The conductor's hooks into the resume store.
//
// A file holds the battle as it was when an action began, and perhaps the choice that was then made. A resumed battle
// plays that action again from its beginning, with the same draws.
#include "api/quest/battle_logs.h"
#include "battle/flow/battle_controller.h"
#include "combat/core/trace.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/resume/battle_records.h"
#include "combat/resume/unit_snapshot.h"
#include "combat/rules/block_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/rules/turn_controller.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit_controller.h"
#include "state/quest/quest_manager.h"

namespace velden {

Ref<BattleInterruptionData> BattleController::GetStoredInterruptionData() const {
  return _store ? _store->InterruptionData() : nullptr;
}

bool BattleController::HasInterruptionData(const char* hook) const {
  bool hasRecord = _store && _store->IsExistInterruptionData();
  BATTLE_TRACE("{0}{1}", hook, hasRecord ? "" : "失敗");
  return hasRecord;
}

void BattleController::SetupInterruption() {
  _store = BattleInterruptionManager::Instance();
  if (_store && !IsTutorial() && _store->IsExistSafeInterruptionData(_questManager->QuestUniqueId))
    InterruptionDataEnvironmentalSettingLoad();
  else
    DefaultEnvironmentalSetting();
}

void BattleController::InterruptionDataDelete() {
  if (_store) _store->DeleteInterruptionData();
}

void BattleController::InterruptionDataClear() {
  if (_store) _store->Clear();
}

// ---- saving

void BattleController::DefaultEnvironmentalSetting() {
  BATTLE_TRACE("デフォルトの環境設定");
  BattleCommon::BattleRandom.InitState(static_cast<int>(World::Current().random.Next()));
  if (!_store) return;
  BATTLE_TRACE("中断データの新規作成");
  _store->InitData(_questManager->QuestId, _questManager->QuestUniqueId);
  InterruptionDataUpdate();  // there are no units yet
}

void BattleController::InterruptionDataWaveInit() {
  if (_store) _store->InitUnitData(Units().AllUnitList.Count());
}

void BattleController::InterruptionDataUpdate(bool isSaved) {
  if (!HasInterruptionData("中断データ更新")) return;
  const BattleTurnController& turns = *BattleCommon::TurnController;
  const BattleMemoryStoneEffect& stone = *BattleCommon::MemoryStoneEffectPlayer;
  _store->SetBaseParam({.questUniqueIdNumber = GetQuestStringNumber(_questManager->QuestUniqueId),
                        .waveNum = static_cast<std::uint32_t>(BattleCommon::BlockController->BlockNo),
                        .turnNum = static_cast<std::uint32_t>(turns.Turn),
                        .blockTurnNum = static_cast<std::uint32_t>(turns.BlockTurn),
                        .memoryStoneCount = static_cast<std::uint32_t>(stone.Count),
                        .memoryStoneAmount = static_cast<std::uint32_t>(stone.Amount),
                        .battleTimer = _battleTimer,
                        .battleAutoTimer = _battleAutoTimer},
                       Missions());
  for (int i = 0; i < Units().AllUnitList.Count(); ++i) _store->SetUnitParam(i, *Units().AllUnitList[i]);
  _store->SetRandomState(BattleCommon::BattleRandom.RandomState());
  _store->UpdateActionOrderList(Units().ActionOrderList, Units().ActionOrderListBackup);
  _store->UpdateQuestDefeatEnemyInfo(_questManager->QuestDefeatEnemyInfoList);
  if (isSaved) _store->SaveInterruptionData();
}

// Only an action's first choice belongs to the stored units. A later one is made anew after a resume.
void BattleController::InterruptionDataSkillSelectUpdate(BaseBattleUnit& unit) {
  if (unit.BiAttackCount > 1 || !HasInterruptionData("技中断データ更新") || Units().GetIndexOfUnitList(unit) < 0)
    return;
  bool isByLottery = _phaseStatus == BATTLE_PHASE::SKILL_SELECT_AUTO;
  _store->UpdateSkillSelectParam(BattleCommon::MemoryStoneEffectPlayer->IsExecutionRequest,
                                 unit.SelectActiveSkill->Index,
                                 isByLottery ? BattleInterruptionManager::TARGET_BY_LOTTERY : unit.SelectTargetNo);
  _store->SaveInterruptionData();
}

void BattleController::InterruptionDataTurnUpdate(TURN_TIMING_ID turnId) {
  if (auto data = GetStoredInterruptionData()) AddTurnLog(*data->BattleLog, turnId);
}

void BattleController::AddBattleActionLog(BaseBattleUnit& unit) {
  if (auto data = GetStoredInterruptionData()) AddActionLog(*data->BattleLog, unit, _settings.AutoType);
}

// ---- resuming

// A record without units was stored before the first action: that battle begins again, with the same draws.
void BattleController::InterruptionDataEnvironmentalSettingLoad() {
  if (!HasInterruptionData("中断データで環境設定の設定")) return;
  const BattleInterruptionData& data = *_store->InterruptionData();
  _isInterruption = _isInterruptionOneTime = _isSelectSkillOneTime = _store->IsExistUnitData();
  BattleCommon::BlockController->SetBlockNo(static_cast<int>(data.WaveNum));
  BattleCommon::TurnController->Turn = static_cast<int>(data.TurnNum);
  BattleCommon::TurnController->BlockTurn = static_cast<int>(data.BlockTurnNum);
  BattleCommon::MemoryStoneEffectPlayer->Count = static_cast<int>(data.MemoryStornCount);
  BattleCommon::MemoryStoneEffectPlayer->Amount = static_cast<int>(data.MemoryStornAmount);
  Missions().LoadInterruptionData(data.Mission, BattleCommon::TurnController->Turn);
  BattleCommon::BattleRandom.InitInterruptionData(data.CheckNumber0, data.CheckNumber1, data.CheckNumber2,
                                                  data.CheckNumber3);
  _battleTimer = data.BattleTimer;
  _battleAutoTimer = data.BattleAutoTimer;
  _questManager->QuestDefeatEnemyInfoList = _store->GetQuestDefeatEnemyInfo();
}

void BattleController::InterruptionDataUnitSettingLoad() {
  if (!HasInterruptionData("中断データでユニット情報の設定")) return;
  for (int i = 0; i < Units().AllUnitList.Count(); ++i) {
    BaseBattleUnit& unit = *Units().AllUnitList[i];
    UnitSnapshot::LoadInterruptionData(unit, *_store->GetUnitData(i));
    for (const auto& skill : unit.PassiveSkillList)
      if (skill->IsActive && skill->PassiveEffect && skill->PassiveEffect->Timing == EnumBattleTiming::IMMEDIATELY)
        ShowCue(cue::PassivePop{&unit, skill.get(), cue::PassivePop::When::TURN_START});
  }
}

void BattleController::InterruptionDataTurnLoad() {
  if (!_store || !_store->IsExistActionOrderData()) return;
  const BattleInterruptionData& data = *_store->InterruptionData();
  Units().UpdateInterruptionActionOrderList(data.ActionOrderList, data.ActionOrderListBackup);
}

bool BattleController::CheckInterruptionDataSkillSelect() const {
  return _isSelectSkillOneTime && HasInterruptionData("技選択の中断データが存在するかチェック") &&
         _store->InterruptionData()->SelectSkillId != BattleInterruptionManager::NO_SKILL_SELECTED;
}

// The log has its row already. The draws of an automatic choice and the mission's count came after the stored state.
bool BattleController::InterruptionDataSkillSelectSettingLoad(BaseBattleUnit& actionUnit) {
  if (!HasInterruptionData("中断データで技選択の設定")) return false;
  const BattleInterruptionData& data = *_store->InterruptionData();
  const auto& actions = data.BattleLog->ActionLogList;
  int skillIndex = data.SelectSkillId;
  bool usesStone = data.IsMemoryStornUse != 0;
  _store->ResetSkillSelectParam();
  if (skillIndex < 0 || skillIndex >= std::ssize(actionUnit.BattleActiveSkillList) || actions.Count() == 0)
    return false;

  if (data.SelectTargetId == BattleInterruptionManager::TARGET_BY_LOTTERY) {
    if (!ChooseByLottery(static_cast<AUTO_TYPE>(actions[actions.Count() - 1]->IsAuto))) return false;
  } else {
    actionUnit.SelectActiveSkill = actionUnit.BattleActiveSkillList[skillIndex].get();
    actionUnit.SelectTargetNo = data.SelectTargetId;
  }
  BattleCommon::MemoryStoneEffectPlayer->IsExecutionRequest = usesStone;
  Missions().UpdateUseActiveSkill(actionUnit, *actionUnit.SelectActiveSkill);
  return true;
}

}  // namespace velden
