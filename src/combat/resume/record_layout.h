// The members of each resume record, in the order in which they are masked. That order is part of the file's format. A
// walker takes numbers, texts, records and arrays of them, and creates, masks or sums them.
#pragma once
#include "api/quest/battle_logs.h"
#include "combat/core/kinds.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "storage/records/battle_interruption.h"

namespace velden::layout {

// An array of fixed length. If a file has more elements, the rest is ignored.
template <class T>
struct Fixed {
  Array<T>& items;
  int length;
};
// A checksum of the record's own numbers and texts. Records inside it have their own.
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
  walk(r.AddedBySkills, r.AddedForWholeBattle, r.SkillRateAmount, r.AddedByAccessories, Check{r.CheckNumber});
}

void WalkRanks(auto& walk, auto& r, int slots) {
  walk.SideBySide(slots, r.Ranks, r.TurnsLeft, r.RankUpExtensions);
  walk(Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionParamRanks& r) { WalkRanks(walk, r, 5); }
void Walk(auto& walk, BattleInterruptionAttributeRanks& r) { WalkRanks(walk, r, 6); }

void Walk(auto& walk, BattleInterruptionAttributeResistance& r) {
  walk.SideBySide(AttributeCount, r.DamageShares, r.AddedResistances);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionCombatRates& r) {
  walk(Fixed{r.RateAmounts, 8});
  walk.SideBySide(AttributeCount, r.AttributeDamageUpAmounts, r.AttributeDamageDownAmounts);
  walk(Unsummed{r.UnusedCheckNumber});
}

void Walk(auto& walk, BattleInterruptionInflictChances& r) { walk(Fixed{r.Rates, AnomalyCount}); }

void Walk(auto& walk, BattleInterruptionAnomalyGuard& r) {
  walk.SideBySide(AnomalyCount, r.BaseRanks, r.AddedRanks, r.Growth);
  walk(Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionAnomalyState& r) {
  walk(r.Anomaly, r.TurnsHeld, r.TurnsToBlast, r.InflictChances, r.Guard, Fixed{r.DamageCuts, AnomalyCount},
       Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionTurnResetParams& r) { walk(Fixed{r.ParamArray, 1}, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionActiveSkill& r) {
  walk(r.UsesLeft, r.Id, r.HitCount, r.AddedPower, r.CooldownLeft, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionPassiveEffect& r) { walk(r.TargetUnitNoArray, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionPassiveSkill& r) {
  walk(r.UsesLeft, r.IsActive, r.PassiveEffectArray, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionUnitPassiveCover& r) {
  walk(r.PassiveEffectId, r.Amount, r.IsActing, Check{r.CheckNumber});
}

void Walk(auto& walk, BattleInterruptionSkillStatus& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.Param4, r.OutlastsClearing, r.TurnsLeft, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillStatuses& r) { walk(Fixed{r.Statuses, SlotOf(SKILL_STATUS::MAX)}); }

void Walk(auto& walk, BattleInterruptionIndividualStatus& r) {
  walk(r.IsActive, r.Param1, r.Param2, r.Param3, r.OutlastsClearing, r.ActiveCount, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionIndividualStatuses& r) {
  walk(Fixed{r.Statuses, SlotOf(INDIVIDUAL_STATUS::MAX)});
}

void Walk(auto& walk, BattleInterruptionSkillParam& r) {
  walk(r.ParamType, r.Value, r.EffectSubject, r.TurnsLeft, r.SourceUnitNo, r.EffectIdCodeUnits, Check{r.CheckNumber});
}
void Walk(auto& walk, BattleInterruptionSkillParams& r) { walk(r.GrantedParams, r.AccessoryParams, r.LastingParams); }

void Walk(auto& walk, BattleInterruptionUnitData& r) {
  walk(r.Hp, r.Sp, r.SpAboveMax, r.StatusBit, r.ActionsInWave, r.CurrentStunValue, r.StunOutlastsClearing);
  walk(r.ParamRanks, r.ResistanceRanks, r.AttributeAttackRanks);
  walk(r.TimedStatuses, r.IndividualStatuses, r.SkillParams);
  walk(Check{r.CheckNumber}, r.NextEntryNumber, r.ActionUsesLeft, r.ChoicesInAction, r.AnomalyState);
  walk(r.ActiveSkillArray, r.PassiveSkillArray, r.PassiveCoverArray, Fixed{r.UnitParamArray, 6});
  walk(r.TurnResetParams, r.AttributeResistance, r.CombatRates, r.FormIndex);
}

void Walk(auto& walk, BattleInterruptionMission& r) {  // without Unused
  walk(r.PlayerSideFalls, r.IsEnemyLeftAlive, r.TotalDamageTaken, r.Criticals, r.WeakHits, r.MemoryStoneUses,
       r.MaxDamage, r.MaxDamageTaken);
  walk(Fixed{r.AnomaliesInflicted, AnomalyCount}, Fixed{r.AnomaliesSuffered, AnomalyCount});
  walk(Fixed{r.DamageByUnit, UnitCount}, Fixed{r.DamageTakenByUnit, UnitCount}, Fixed{r.HealsByUnit, UnitCount});
  walk(Fixed{r.DefeatsBySkill, 5}, Fixed{r.DefeatsByAttribute, AttributeCount}, r.MostDefeatsAtOnce);
  walk(Fixed{r.HitsByAttribute, AttributeCount}, Fixed{r.ActionsByType, 6}, Fixed{r.EffectDamageByUnit, UnitCount});
  walk(Fixed{r.HighestRanks, 7}, Fixed{r.DeepestRanks, 7}, Fixed{r.CriticalsByUnit, UnitCount}, Check{r.CheckNumber});
}

// The rows have no check numbers: they count towards the log's own.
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

void Walk(auto& walk, BattleInterruptionDefeatedEnemy& r) { walk(r.EnemyType, r.EnemyId, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionDefeatedWave& r) { walk(r.BlockId, r.EnemyListArray, Check{r.CheckNumber}); }

void Walk(auto& walk, BattleInterruptionData& r) {
  walk(r.Version, r.QuestUniqueIdSum, r.UnitArray, r.WaveNo, r.Turn, r.TurnOfWave);
  walk(r.MemoryStoneUsesLeft, r.MemoryStoneCharge, r.IsMemoryStoneUsed, r.SelectedSkillIndex, r.SelectedTargetNo,
       r.Mission);
  walk(r.RandomState0, r.RandomState1, r.RandomState2, r.RandomState3, Check{r.CheckNumber});
  walk(r.PlayedSeconds, r.AutoPlaySeconds, r.BattleLog, r.DefeatedWaves);
  walk(r.UnitsStillToAct, r.OrderOfTurn);
}

}  // namespace velden::layout
