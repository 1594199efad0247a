// The battle under way, saved after each step ("battle_interruption.dat") so that it can go on if the app is killed.
// Each CheckNumber is a checksum of its record's numbers and texts, against tampering. Ranks are stored with 100 added.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestEndActionLog;
struct CommonQuestEndTurnLog;

struct BattleInterruptionDefeatedEnemy {
  std::uint32_t EnemyType{};
  String EnemyId;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionDefeatedWave {
  String BlockId;
  Array<Ref<BattleInterruptionDefeatedEnemy>> EnemyListArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionLog {
  List<Ref<CommonQuestEndActionLog>> ActionLogList;
  List<Ref<CommonQuestEndTurnLog>> TurnLogList;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionMission {
  std::uint32_t PlayerSideFalls{};
  std::uint32_t IsEnemyLeftAlive{};
  std::uint32_t TotalDamageTaken{};
  std::uint32_t Criticals{};
  std::uint32_t WeakHits{};
  std::uint32_t MemoryStoneUses{};
  Array<std::uint32_t> AnomaliesInflicted;
  Array<std::uint32_t> AnomaliesSuffered;
  std::uint32_t CheckNumber{};
  std::uint32_t MaxDamage{};
  std::uint32_t MaxDamageTaken{};
  Array<std::uint32_t> DamageByUnit;
  Array<std::uint32_t> DamageTakenByUnit;
  Array<std::uint32_t> HealsByUnit;
  std::uint32_t Unused{};  // keeps its place in the file
  Array<std::uint32_t> DefeatsBySkill;
  Array<std::uint32_t> DefeatsByAttribute;
  std::uint32_t MostDefeatsAtOnce{};
  Array<std::uint32_t> HitsByAttribute;
  Array<std::uint32_t> ActionsByType;
  Array<std::uint32_t> EffectDamageByUnit;
  Array<std::uint32_t> HighestRanks;
  Array<std::uint32_t> DeepestRanks;
  Array<std::uint32_t> CriticalsByUnit;
};

struct BattleInterruptionSkillEffectAmount {
  std::int32_t FixedAmount{};
  std::int32_t SkillAmount{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitPassiveCover {
  String PassiveEffectId;
  std::int32_t Amount{};
  std::uint32_t IsActing{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionCombatRates {
  Array<Ref<BattleInterruptionSkillEffectAmount>> RateAmounts;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageUpAmounts;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageDownAmounts;
  std::uint32_t UnusedCheckNumber{};  // always 0
};

struct BattleInterruptionPassiveEffect {
  Array<std::uint32_t> TargetUnitNoArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionPassiveSkill {
  std::uint32_t UsesLeft{};
  std::uint32_t IsActive{};
  Array<Ref<BattleInterruptionPassiveEffect>> PassiveEffectArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionActiveSkill {
  String Id;
  std::int32_t UsesLeft{};
  std::uint32_t HitCount{};
  std::int32_t AddedPower{};
  std::int32_t CooldownLeft{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionTurnResetParams {
  Array<std::int32_t> ParamArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillParam {
  std::int32_t ParamType{};
  std::int32_t Value{};
  std::uint32_t EffectSubject{};
  std::int32_t TurnsLeft{};
  std::int32_t SourceUnitNo{};
  Array<std::uint32_t> EffectIdCodeUnits;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillParams {
  Array<Ref<BattleInterruptionSkillParam>> GrantedParams;
  Array<Ref<BattleInterruptionSkillParam>> AccessoryParams;
  Array<Ref<BattleInterruptionSkillParam>> LastingParams;
};

// What the parameters mean: combat/units/individual_status.h
struct BattleInterruptionIndividualStatus {
  std::uint32_t IsActive{};
  std::int32_t Param1{};
  std::int32_t Param2{};
  std::int32_t Param3{};
  std::uint32_t OutlastsClearing{};
  std::int32_t ActiveCount{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionIndividualStatuses {
  Array<Ref<BattleInterruptionIndividualStatus>> Statuses;
};

// What the parameters mean: combat/units/skill_status.h
struct BattleInterruptionSkillStatus {
  std::uint32_t IsActive{};
  std::int32_t Param1{};
  std::int32_t Param2{};
  std::int32_t Param3{};
  std::int32_t Param4{};
  std::int32_t TurnsLeft{};
  std::uint32_t OutlastsClearing{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillStatuses {
  Array<Ref<BattleInterruptionSkillStatus>> Statuses;
};

struct BattleInterruptionAttributeRanks {
  Array<std::uint32_t> Ranks;
  Array<std::uint32_t> TurnsLeft;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankUpExtensions;
};

struct BattleInterruptionParamRanks {
  Array<std::uint32_t> Ranks;
  Array<std::uint32_t> TurnsLeft;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankUpExtensions;
};

struct BattleInterruptionUnitParam {
  std::int32_t AddedBySkills{};
  std::int32_t AddedForWholeBattle{};
  std::int32_t SkillRateAmount{};
  std::int32_t AddedByAccessories{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionAttributeResistance {
  Array<std::int32_t> DamageShares;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AddedResistances;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionAnomalyGuard {
  Array<std::int32_t> BaseRanks;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AddedRanks;
  Array<Ref<BattleInterruptionSkillEffectAmount>> Growth;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionInflictChances {
  Array<Ref<BattleInterruptionSkillEffectAmount>> Rates;
};

struct BattleInterruptionAnomalyState {
  std::uint32_t Anomaly{};
  std::uint32_t TurnsHeld{};
  std::uint32_t TurnsToBlast{};
  Ref<BattleInterruptionInflictChances> InflictChances;
  Ref<BattleInterruptionAnomalyGuard> Guard;
  Array<Ref<BattleInterruptionSkillEffectAmount>> DamageCuts;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitData {
  std::uint32_t Hp{};
  std::uint32_t Sp{};
  std::uint32_t StatusBit{};
  Ref<BattleInterruptionAnomalyState> AnomalyState;
  Ref<BattleInterruptionAttributeResistance> AttributeResistance;
  Array<Ref<BattleInterruptionUnitParam>> UnitParamArray;
  Ref<BattleInterruptionParamRanks> ParamRanks;
  Ref<BattleInterruptionAttributeRanks> ResistanceRanks;
  Ref<BattleInterruptionSkillStatuses> TimedStatuses;
  Ref<BattleInterruptionIndividualStatuses> IndividualStatuses;
  Ref<BattleInterruptionSkillParams> SkillParams;
  Ref<BattleInterruptionTurnResetParams> TurnResetParams;
  Array<Ref<BattleInterruptionActiveSkill>> ActiveSkillArray;
  std::uint32_t CurrentStunValue{};
  std::uint32_t StunOutlastsClearing{};
  Array<Ref<BattleInterruptionPassiveSkill>> PassiveSkillArray;
  Ref<BattleInterruptionCombatRates> CombatRates;
  std::uint32_t ActionsInWave{};
  std::uint32_t ChoicesInAction{};
  std::uint32_t NextEntryNumber{};
  Array<std::int32_t> ActionUsesLeft;
  std::int32_t FormIndex{};  // -1: not changed
  std::uint32_t CheckNumber{};
  std::uint32_t SpAboveMax{};
  Ref<BattleInterruptionAttributeRanks> AttributeAttackRanks;
  Array<Ref<BattleInterruptionUnitPassiveCover>> PassiveCoverArray;
};

struct BattleInterruptionData {
  std::uint32_t Version{};
  std::uint32_t QuestUniqueIdSum{};
  Array<Ref<BattleInterruptionUnitData>> UnitArray;
  std::uint32_t WaveNo{};
  std::uint32_t Turn{};  // of the whole battle
  std::uint32_t TurnOfWave{};
  std::uint32_t MemoryStoneUsesLeft{};
  std::uint32_t MemoryStoneCharge{};
  std::uint32_t IsMemoryStoneUsed{};
  std::int32_t SelectedSkillIndex{};
  std::int32_t SelectedTargetNo{};
  Ref<BattleInterruptionMission> Mission;
  float PlayedSeconds{};
  float AutoPlaySeconds{};
  Array<std::int32_t> UnitsStillToAct;
  Array<std::int32_t> OrderOfTurn;
  Ref<BattleInterruptionLog> BattleLog;
  List<Ref<BattleInterruptionDefeatedWave>> DefeatedWaves;
  std::int32_t RandomState0{};
  std::int32_t RandomState1{};
  std::int32_t RandomState2{};
  std::int32_t RandomState3{};
  std::uint32_t CheckNumber{};
};

}  // namespace velden
