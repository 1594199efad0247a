// What each resume record holds, in the order in which it is masked. That order is part of the file's form. A walker
// takes numbers, texts, records and arrays of them, and makes, masks or sums what it is given.
#pragma once
#include "api/quest/battle_logs.h"
#include "combat/core/kinds.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "storage/records/battle_interruption.h"

namespace velden::layout {

// An array whose length is part of the form. What a file has beyond that length is passed over.
template <class T>
struct Fixed {
  Array<T>& items;
  int length;
};
// The sum of the record's own numbers and texts. Records inside it have theirs.
struct Check {
  std::uint32_t& number;
};
struct Unmasked {
  std::uint32_t& number;
};
struct Unsummed {
  std::uint32_t& number;
};

constexpr int AttributeCount = 7, AnomalyCount = 11, UnitCount = 9;

void Walk(auto& walk, BattleInterruptionSkillEffectAmount& r) {
  walk(r.FixedAmount, r.SkillAmount, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitParam& r) {
  walk(r.AddSkillParam, r.AddSkillParamEver, r.RateSkillAmount, r.AddAccessoryParam, Check{r.CheckNumber});
}

void WalkRanks(auto& walk, auto& r, int slots) {
  walk.SideBySide(slots, r.RankArray, r.ActiveTurnArray, r.RankUpTurnExtensionArray);
  walk(Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionParamRanks& r) { WalkRanks(walk, r, 5); }
void Walk(auto& walk, BattleInterruptionAttributeRanks& r) { WalkRanks(walk, r, 6); }

void Walk(auto& walk, BattleInterruptionAttributeResistance& r) {
  walk.SideBySide(AttributeCount, r.AmountArray, r.AddAmountArray);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitDamageRate& r) {
  walk(Fixed{r.DamageUpRateAmount, 8});
  walk.SideBySide(AttributeCount, r.AttributeDamageUpRateAmount, r.AttributeDamageDownRateAmount);
  walk(Unsummed{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionAnomalyGrant& r) { walk(Fixed{r.CorrectArray, AnomalyCount}); }

void Walk(auto& walk, BattleInterruptionAnomalyGuard& r) {
  walk.SideBySide(AnomalyCount, r.RankArray, r.AddRankArray, r.ActiveAnomalyPassiveAddRankArray);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionAnomalyState& r) {
  walk(r.Anomaly, r.Turn, r.BlastTurn, r.AnomalyGrant, r.AnomalyGuard, Fixed{r.AnomalyDamageCutArray, AnomalyCount},
       Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionTurnResetParams& r) { walk(Fixed{r.ParamArray, 1}, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionActiveSkill& r) {
  walk(r.Count, r.Id, r.HitCount, r.AddPower, r.CooldownLeft, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionPassiveEffect& r) { walk(r.TargetUnitNoArray, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionPassiveSkill& r) {
  walk(r.Count, r.IsActive, r.PassiveEffectArray, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitPassiveCover& r) {
  walk(r.PassiveEffectId, r.Amount, r.IsExecute, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionSkillStatus& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.Param4, r.OutlastsClearing, r.Turn, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillStatuses& r) {
  walk(Fixed{r.SkillStatusInfoArray, SlotOf(SKILL_STATUS::MAX)});
}

void Walk(auto& walk, BattleInterruptionIndividualStatus& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.OutlastsClearing, r.ActiveCount, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionIndividualStatuses& r) {
  walk(Fixed{r.SkillStatusInfoArray, SlotOf(INDIVIDUAL_STATUS::MAX)});
}

void Walk(auto& walk, BattleInterruptionSkillParam& r) {
  walk(r.ParamType, r.Value, r.EffectSubject, r.Turn, r.GrantUnitNo, r.EffectIdCharCodeArray, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillParams& r) {
  walk(r.SkillParamArray, r.AccessoryParamArray, r.SkillEverParamArray);
}

void Walk(auto& walk, BattleInterruptionUnitData& r) {
  walk(r.Hp, r.Sp, r.LimitBreakSp, r.StatusBit, r.ActionCount, r.CurrentStunValue, r.StunOutlastsClearing);
  walk(r.ParamRankData, r.AttributeRankData, r.AttributeAttackRankData);
  walk(r.SkillStatusData, r.SkillIndividualStatusData, r.SkillParamsData);
  walk(Check{r.CheckNumber}, r.NextEntryNumber, r.ActionTableCountArray, r.ChoicesInAction, r.AnomalyState);
  walk(r.ActiveSkillArray, r.PassiveSkillArray, r.PassiveCoverArray, Fixed{r.UnitParamArray, 6});
  walk(r.TurnResetParams, r.AttributeResistance, r.UnitDamageRate, r.StateIndex);
}

void Walk(auto& walk, BattleInterruptionMission& r) {  // without Dummy14
  walk(r.PlayerSideFalls, r.IsEnemyLeftAlive, r.TotalDamageTaken, r.Criticals, r.WeakHits, r.MemoryStoneUses,
       r.MaxDamage, r.MaxDamageTaken);
  walk(Fixed{r.AnomaliesInflicted, AnomalyCount}, Fixed{r.AnomaliesSuffered, AnomalyCount});
  walk(Fixed{r.DamageByUnit, UnitCount}, Fixed{r.DamageTakenByUnit, UnitCount}, Fixed{r.HealsByUnit, UnitCount});
  walk(Fixed{r.DefeatsBySkill, 5}, Fixed{r.DefeatsByAttribute, AttributeCount}, r.MostDefeatsAtOnce);
  walk(Fixed{r.HitsByAttribute, AttributeCount}, Fixed{r.ActionsByType, 6}, Fixed{r.EffectDamageByUnit, UnitCount});
  walk(Fixed{r.HighestRanks, 7}, Fixed{r.DeepestRanks, 7}, Fixed{r.CriticalsByUnit, UnitCount}, Check{r.CheckNumber});
}

// The rows have no check numbers: they count as the log's own.
void Walk(auto& walk, CommonQuestEndActionLog& r) {
  walk(r.Count, r.AutoType, r.MemoryStone, r.TargetRange, r.Team, r.Turn, r.Wave, r.SkillType);
  walk(r.MasterTavrinId, r.MasterRiderId, r.MasterSkillId, r.UnitName, r.EnemyId);
}
void Walk(auto& walk, CommonQuestEndTurnLog& r) {
  walk(r.Anomaly, r.AnomalyTurns, r.AttackRank, r.Damage, r.DefenseRank, r.Hp, r.IntelligenceRank, r.DamageTaken,
       r.Recover, r.Sp, r.SpeedRank, r.StatusBits, r.HasQuasiAnomaly, r.Team, r.Turn, r.TurnType, r.Wave, r.StunValue,
       r.CriticalCount, r.PlaceInTurn);
  walk(r.MasterTavrinId, r.MasterRiderId, r.UnitName, r.EnemyId, Unmasked{r.HasSlipDamage});
  walk(r.FireResistance, r.NormalResistance, r.DragonResistance, r.IceResistance, r.ThunderResistance,
       r.WaterResistance);
}
void Walk(auto& walk, BattleInterruptionLog& r) { walk(r.ActionLogList, r.TurnLogList, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionQuestEnemyInfo& r) { walk(r.EnemyType, r.EnemyId, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionQuestDefeatEnemyInfo& r) {
  walk(r.BlockId, r.EnemyListArray, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionData& r) {
  walk(r.Version, r.QuestUniqueIdNumber, r.UnitArray, r.WaveNo, r.TurnNum, r.TurnOfWave);
  walk(r.MemoryStoneCount, r.MemoryStoneAmount, r.IsMemoryStoneUsed, r.SelectedSkillIndex, r.SelectedTargetNo,
       r.Mission);
  walk(r.CheckNumber0, r.CheckNumber1, r.CheckNumber2, r.CheckNumber3, Check{r.CheckNumber4});
  walk(r.BattleTimer, r.BattleAutoTimer, r.BattleLog, r.QuestDefeatEnemyInfo);
  walk(r.ActionOrderList, r.ActionOrderListBackup);
}

}  // namespace velden::layout
