#include "battle/flow/saving.h"

#include "api/quest/battle_logs.h"
#include "combat/core/trace.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/resume/battle_records.h"
#include "combat/resume/unit_snapshot.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "state/quest/quest_manager.h"

namespace velden {

Ref<BattleInterruptionData> BattleSaving::StoredData() const { return _store ? _store->Record() : nullptr; }

bool BattleSaving::HasRecord(const char* traceText) const {
  bool hasRecord = _store && _store->HasRecord();
  BATTLE_TRACE("{0}{1}", traceText, hasRecord ? "" : "失敗");
  return hasRecord;
}

void BattleSaving::Setup() {
  _store = BattleInterruptionManager::Instance();
  if (_store && !_course.tutorial && _store->HasValidRecordOf(_course.quest->QuestUniqueId))
    Resume();
  else
    BeginRecord();
}

void BattleSaving::Delete() {
  if (_store) _store->Delete();
}

void BattleSaving::Forget() {
  if (_store) _store->ForgetRecord();
}

// ---- saving

void BattleSaving::BeginRecord() {
  BATTLE_TRACE("デフォルトの環境設定");
  _battle.random.InitState(static_cast<int>(World::Current().random.Next()));
  if (!_store) return;
  BATTLE_TRACE("中断データの新規作成");
  _store->BeginRecord(_course.quest->QuestId, _course.quest->QuestUniqueId);
  Save();  // there are no units yet
}

void BattleSaving::BeginWave() {
  if (_store) _store->MakeUnitRecords(Units().AllUnitList.Count());
}

void BattleSaving::Save(bool writesFile) {
  if (!HasRecord("中断データ更新")) return;
  const BattleTurnCounter& turns = _battle.turns;
  const BattleMemoryStone& stone = _battle.memoryStone;
  _store->StoreProgress({.questUniqueIdSum = SumOfCodeUnits(_course.quest->QuestUniqueId),
                         .wave = static_cast<std::uint32_t>(_battle.waves.WaveNo),
                         .turn = static_cast<std::uint32_t>(turns.Turn),
                         .turnOfWave = static_cast<std::uint32_t>(turns.TurnOfWave),
                         .memoryStoneUsesLeft = static_cast<std::uint32_t>(stone.UsesLeft),
                         .memoryStoneCharge = static_cast<std::uint32_t>(stone.ChargePoints),
                         .battleSeconds = _course.playedSeconds,
                         .autoPlaySeconds = _course.autoSeconds},
                        Missions());
  for (int i = 0; i < Units().AllUnitList.Count(); ++i) _store->StoreUnit(i, *Units().AllUnitList[i]);
  _store->StoreRandomState(_battle.random.RandomState());
  _store->StoreActionOrder(Units().StillToAct, Units().OrderOfTurn);
  _store->StoreDefeatedEnemies(_course.defeatedEnemies);
  if (writesFile) _store->Save();
}

// Only an action's first choice fits the stored units. Later ones are made again after a resume.
void BattleSaving::SaveChoice(const BaseBattleUnit& unit) {
  if (unit.ChoicesInAction > 1 || !HasRecord("技中断データ更新") || Units().IndexOf(unit) < 0) return;
  bool isDrawn = _course.phase == BATTLE_PHASE::AUTO_CHOICE;
  _store->StoreChoice(_battle.memoryStone.IsArmed, unit.ChosenSkill->Index,
                      isDrawn ? BattleInterruptionManager::TargetByLottery : unit.ChosenTargetNo);
  _store->Save();
}

void BattleSaving::LogTurn(TURN_TIMING_ID timing) {
  if (auto data = StoredData()) AddTurnLog(*data->BattleLog, _battle, timing);
}

void BattleSaving::LogAction(BaseBattleUnit& unit) {
  if (auto data = StoredData()) AddActionLog(*data->BattleLog, unit, _course.settings.AutoType);
}

// ---- resuming

// A record without units was stored before the first action: that battle begins again, with the same draws.
void BattleSaving::Resume() {
  if (!HasRecord("中断データで環境設定の設定")) return;
  const BattleInterruptionData& data = *_store->Record();
  isResumed = isFreshlyResumed = _hasStoredChoice = _store->HasUnitRecords();
  _battle.waves.SetWaveNo(static_cast<int>(data.WaveNo));
  _battle.turns.Turn = static_cast<int>(data.Turn);
  _battle.turns.TurnOfWave = static_cast<int>(data.TurnOfWave);
  _battle.memoryStone.UsesLeft = static_cast<int>(data.MemoryStoneUsesLeft);
  _battle.memoryStone.ChargePoints = static_cast<int>(data.MemoryStoneCharge);
  Missions().Restore(data.Mission, _battle.turns.Turn);
  _battle.random.RestoreState(data.RandomState0, data.RandomState1, data.RandomState2, data.RandomState3);
  _course.playedSeconds = data.PlayedSeconds;
  _course.autoSeconds = data.AutoPlaySeconds;
  _course.defeatedEnemies = _store->DefeatedEnemies();
}

void BattleSaving::ResumeUnits() {
  if (!HasRecord("中断データでユニット情報の設定")) return;
  for (int i = 0; i < Units().AllUnitList.Count(); ++i) {
    BaseBattleUnit& unit = *Units().AllUnitList[i];
    UnitSnapshot::Restore(unit, *_store->UnitRecordAt(i));
    for (const auto& skill : unit.PassiveSkillList)
      if (skill->IsActive && skill->Effects && skill->Effects->Timing == EnumBattleTiming::IMMEDIATELY)
        ShowCue(cue::PassivePop{&unit, skill.get(), cue::PassivePop::When::TURN_START});
  }
}

void BattleSaving::ResumeOrder() {
  if (!_store || !_store->HasActionOrder()) return;
  const BattleInterruptionData& data = *_store->Record();
  Units().RestoreActionOrder(data.UnitsStillToAct, data.OrderOfTurn);
}

auto BattleSaving::TakeChoice(const BaseBattleUnit& unit) -> std::optional<StoredChoice> {
  if (!std::exchange(_hasStoredChoice, false) || !HasRecord("中断データで技選択の設定")) return std::nullopt;
  const BattleInterruptionData& data = *_store->Record();
  const auto& actions = data.BattleLog->ActionLogList;
  StoredChoice choice{.skillIndex = data.SelectedSkillIndex, .usesStone = data.IsMemoryStoneUsed != 0};
  if (choice.skillIndex == BattleInterruptionManager::NoSkillSelected) return std::nullopt;
  if (data.SelectedTargetNo != BattleInterruptionManager::TargetByLottery) choice.targetNo = data.SelectedTargetNo;
  _store->ForgetChoice();
  if (choice.skillIndex < 0 || choice.skillIndex >= std::ssize(unit.ActiveSkills) || actions.Count() == 0)
    return std::nullopt;  // it doesn't fit the unit
  choice.autoType = static_cast<AUTO_TYPE>(actions[actions.Count() - 1]->AutoType);
  return choice;
}

}  // namespace velden
