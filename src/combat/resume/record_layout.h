// What each resume record holds, in the order in which it is masked. That order is part of the file's form. A walker
// takes numbers, texts, records and arrays of them, and makes, masks or sums what it is given.
#pragma once
#include "api/quest/battle_logs.h"
#include "combat/core/kinds.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "storage/records/battle_interruption.h"

namespace velden::layout {

// An array of which the form knows the length. What a file has beyond it is passed over.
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

constexpr int Attributes = 7, Anomalies = 11, UnitNumbers = 9;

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
void Walk(auto& walk, BattleInterruptionParamRankData& r) { WalkRanks(walk, r, 5); }
void Walk(auto& walk, BattleInterruptionAttributeRankData& r) { WalkRanks(walk, r, 6); }

void Walk(auto& walk, BattleInterruptionAttributeResistance& r) {
  walk.SideBySide(Attributes, r.AmountArray, r.AddAmountArray);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitDamageRate& r) {
  walk(Fixed{r.DamageUpRateAmount, 8});
  walk.SideBySide(Attributes, r.AttributeDamageUpRateAmount, r.AttributeDamageDownRateAmount);
  walk(Unsummed{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionAnomalyGrant& r) { walk(Fixed{r.CorrectArray, Anomalies}); }

void Walk(auto& walk, BattleInterruptionAnomalyGuard& r) {
  walk.SideBySide(Anomalies, r.RankArray, r.AddRankArray, r.ActiveAnomalyPassiveAddRankArray);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionAnomalyState& r) {
  walk(r.Anomaly, r.Turn, r.BlastTurn, r.AnomalyGrant, r.AnomalyGuard, Fixed{r.AnomalyDamageCutArray, Anomalies},
       Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionTurnResetParams& r) { walk(Fixed{r.ParamArray, 1}, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionActiveSkill& r) {
  walk(r.Count, r.Id, r.AttackNum, r.AddPower, r.CoolTimeTurn, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionPassiveEffect& r) { walk(r.TargetUnitNoArray, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionPassiveSkill& r) {
  walk(r.Count, r.IsActive, r.PassiveEffectArray, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitPassiveCover& r) {
  walk(r.PassiveEffectId, r.Amount, r.IsExecute, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionSkillStatusInfoData& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.Param4, r.CanNotRemove, r.Turn, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillStatusData& r) {
  walk(Fixed{r.SkillStatusInfoArray, SlotOf(SKILL_STATUS::MAX)});
}

void Walk(auto& walk, BattleInterruptionSkillIndividualStatusInfoData& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.CanNotRemove, r.ActiveCount, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillIndividualStatusData& r) {
  walk(Fixed{r.SkillStatusInfoArray, SlotOf(INDIVIDUAL_STATUS::MAX)});
}

void Walk(auto& walk, BattleInterruptionSkillParamInfoData& r) {
  walk(r.ParamType, r.Value, r.EffectSubject, r.Turn, r.GrantUnitNo, r.EffectIdCharCodeArray, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillParamsData& r) {
  walk(r.SkillParamArray, r.AccessoryParamArray, r.SkillEverParamArray);
}

void Walk(auto& walk, BattleInterruptionUnitData& r) {
  walk(r.Hp, r.Sp, r.LimitBreakSp, r.StatusBit, r.ActionCount, r.CurrentStunValue, r.StunCanNotRemove);
  walk(r.ParamRankData, r.AttributeRankData, r.AttributeAttackRankData);
  walk(r.SkillStatusData, r.SkillIndividualStatusData, r.SkillParamsData);
  walk(Check{r.CheckNumber}, r.NextEntryNumber, r.ActionTableCountArray, r.ChoicesInAction, r.AnomalyState);
  walk(r.ActiveSkillArray, r.PassiveSkillArray, r.PassiveCoverArray, Fixed{r.UnitParamArray, 6});
  walk(r.TurnResetParams, r.AttributeResistance, r.UnitDamageRate, r.StateIndex);
}

void Walk(auto& walk, BattleInterruptionMission& r) {  // without Dummy14
  walk(r.PlayerUnitDownNum, r.ExistAliveEnemy, r.TotalDamageTaken, r.AttackCriticalNum, r.AttackWeakNum,
       r.MemoryStoneUseNum, r.MaxDamage, r.MaxReceiveDamage);
  walk(Fixed{r.AnomalyGrantNum, Anomalies}, Fixed{r.AnomalyReceiveNum, Anomalies});
  walk(Fixed{r.TotalUnitDamageNumArray, UnitNumbers}, Fixed{r.TotalUnitReceiveDamageNumArray, UnitNumbers},
       Fixed{r.TotalUnitRecoverNumArray, UnitNumbers});
  walk(Fixed{r.DefeatActSkillTypeNum, 5}, Fixed{r.DefeatAttributeTypeNum, Attributes}, r.SameTimeDefeatNum);
  walk(Fixed{r.AttackAttributeNum, Attributes}, Fixed{r.PlayerActionTypeNum, 6},
       Fixed{r.TotalUnitAnomalyDamageNumArray, UnitNumbers});
  walk(Fixed{r.MaxRankUpArray, 7}, Fixed{r.MaxRankDownArray, 7}, Fixed{r.AttackCriticalNumArray, UnitNumbers},
       Check{r.CheckNumber});
}

// The rows have no check numbers: they count as the log's own.
void Walk(auto& walk, CommonQuestEndActionLog& r) {
  walk(r.Count, r.IsAuto, r.MemoryStone, r.TargetRange, r.Team, r.Turn, r.Wave, r.SkillType);
  walk(r.MstTavrinId, r.MstRiderId, r.MstSkillId, r.UnitName, r.EnemyId);
}
void Walk(auto& walk, CommonQuestEndTurnLog& r) {
  walk(r.AbnormalCondition, r.AbnormalConditionQuantity, r.AttackRank, r.Damage, r.DefenseRank, r.Hp,
       r.IntelligenceRank, r.ReceiveDamage, r.Recover, r.Sp, r.SpeedRank, r.SubAbnormalCondition,
       r.SubAbnormalConditionQuantity, r.Team, r.Turn, r.TurnType, r.Wave, r.StunValue, r.CriticalCount, r.PlaceInTurn);
  walk(r.MstTavrinId, r.MstRiderId, r.UnitName, r.EnemyId, Unmasked{r.IsSlipCondition});
  walk(r.FireResistance, r.NormalResistance, r.DragonResistance, r.IceResistance, r.ThunderResistance,
       r.WaterResistance);
}
void Walk(auto& walk, BattleInterruptionLog& r) { walk(r.ActionLogList, r.TurnLogList, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionQuestEnemyInfo& r) { walk(r.EnemyType, r.EnemyId, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionQuestDefeatEnemyInfo& r) {
  walk(r.BlockId, r.EnemyListArray, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionData& r) {
  walk(r.Version, r.QuestUniqueIdNumber, r.UnitArray, r.WaveNum, r.TurnNum, r.BlockTurnNum);
  walk(r.MemoryStoneCount, r.MemoryStoneAmount, r.IsMemoryStoneUse, r.SelectSkillId, r.SelectTargetId, r.Mission);
  walk(r.CheckNumber0, r.CheckNumber1, r.CheckNumber2, r.CheckNumber3, Check{r.CheckNumber4});
  walk(r.BattleTimer, r.BattleAutoTimer, r.BattleLog, r.QuestDefeatEnemyInfo);
  walk(r.ActionOrderList, r.ActionOrderListBackup);
}

}  // namespace velden::layout
