// A battle under way, kept after each step ("battle_interruption.dat"), so that it goes on after the app was killed.
// Each CheckNumber is a checksum of its record's numbers, against tampering.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestEndActionLog;
struct CommonQuestEndTurnLog;

struct BattleInterruptionQuestEnemyInfo {
  std::uint32_t EnemyType{};
  String EnemyId;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionQuestDefeatEnemyInfo {
  String BlockId;
  Array<Ref<BattleInterruptionQuestEnemyInfo>> EnemyListArray;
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
  std::uint32_t Dummy14{};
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
  std::uint32_t IsExecute{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitDamageRate {
  Array<Ref<BattleInterruptionSkillEffectAmount>> DamageUpRateAmount;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageUpRateAmount;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageDownRateAmount;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionPassiveEffect {
  Array<std::uint32_t> TargetUnitNoArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionPassiveSkill {
  std::uint32_t Count{};
  std::uint32_t IsActive{};
  Array<Ref<BattleInterruptionPassiveEffect>> PassiveEffectArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionActiveSkill {
  String Id;
  std::int32_t Count{};
  std::uint32_t HitCount{};
  std::int32_t AddPower{};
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
  std::int32_t Turn{};
  std::int32_t GrantUnitNo{};
  Array<std::uint32_t> EffectIdCharCodeArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillParams {
  Array<Ref<BattleInterruptionSkillParam>> SkillParamArray;
  Array<Ref<BattleInterruptionSkillParam>> AccessoryParamArray;
  Array<Ref<BattleInterruptionSkillParam>> SkillEverParamArray;
};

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
  Array<Ref<BattleInterruptionIndividualStatus>> SkillStatusInfoArray;
};

struct BattleInterruptionSkillStatus {
  std::uint32_t IsActive{};
  std::int32_t Param1{};
  std::int32_t Param2{};
  std::int32_t Param3{};
  std::int32_t Param4{};
  std::int32_t Turn{};
  std::uint32_t OutlastsClearing{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillStatuses {
  Array<Ref<BattleInterruptionSkillStatus>> SkillStatusInfoArray;
};

struct BattleInterruptionAttributeRanks {
  Array<std::uint32_t> RankArray;
  Array<std::uint32_t> ActiveTurnArray;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankUpTurnExtensionArray;
};

struct BattleInterruptionParamRanks {
  Array<std::uint32_t> RankArray;
  Array<std::uint32_t> ActiveTurnArray;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankUpTurnExtensionArray;
};

struct BattleInterruptionUnitParam {
  std::int32_t AddSkillParam{};
  std::int32_t AddSkillParamEver{};
  std::int32_t RateSkillAmount{};
  std::int32_t AddAccessoryParam{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionAttributeResistance {
  Array<std::int32_t> AmountArray;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AddAmountArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionAnomalyGuard {
  Array<std::int32_t> RankArray;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AddRankArray;
  Array<Ref<BattleInterruptionSkillEffectAmount>> ActiveAnomalyPassiveAddRankArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionAnomalyGrant {
  Array<Ref<BattleInterruptionSkillEffectAmount>> CorrectArray;
};

struct BattleInterruptionAnomalyState {
  std::uint32_t Anomaly{};
  std::uint32_t Turn{};
  std::uint32_t BlastTurn{};
  Ref<BattleInterruptionAnomalyGrant> AnomalyGrant;
  Ref<BattleInterruptionAnomalyGuard> AnomalyGuard;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AnomalyDamageCutArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitData {
  std::uint32_t Hp{};
  std::uint32_t Sp{};
  std::uint32_t StatusBit{};
  Ref<BattleInterruptionAnomalyState> AnomalyState;
  Ref<BattleInterruptionAttributeResistance> AttributeResistance;
  Array<Ref<BattleInterruptionUnitParam>> UnitParamArray;
  Ref<BattleInterruptionParamRanks> ParamRankData;
  Ref<BattleInterruptionAttributeRanks> AttributeRankData;
  Ref<BattleInterruptionSkillStatuses> SkillStatusData;
  Ref<BattleInterruptionIndividualStatuses> SkillIndividualStatusData;
  Ref<BattleInterruptionSkillParams> SkillParamsData;
  Ref<BattleInterruptionTurnResetParams> TurnResetParams;
  Array<Ref<BattleInterruptionActiveSkill>> ActiveSkillArray;
  std::uint32_t CurrentStunValue{};
  std::uint32_t StunOutlastsClearing{};
  Array<Ref<BattleInterruptionPassiveSkill>> PassiveSkillArray;
  Ref<BattleInterruptionUnitDamageRate> UnitDamageRate;
  std::uint32_t ActionCount{};
  std::uint32_t ChoicesInAction{};
  std::uint32_t NextEntryNumber{};
  Array<std::int32_t> ActionTableCountArray;
  std::int32_t StateIndex{};
  std::uint32_t CheckNumber{};
  std::uint32_t LimitBreakSp{};
  Ref<BattleInterruptionAttributeRanks> AttributeAttackRankData;
  Array<Ref<BattleInterruptionUnitPassiveCover>> PassiveCoverArray;
};

struct BattleInterruptionData {
  std::uint32_t Version{};
  std::uint32_t QuestUniqueIdNumber{};
  Array<Ref<BattleInterruptionUnitData>> UnitArray;
  std::uint32_t WaveNo{};
  std::uint32_t TurnNum{};  // of the whole battle
  std::uint32_t TurnOfWave{};
  std::uint32_t MemoryStoneCount{};
  std::uint32_t MemoryStoneAmount{};
  std::uint32_t IsMemoryStoneUsed{};
  std::int32_t SelectedSkillIndex{};
  std::int32_t SelectedTargetNo{};
  Ref<BattleInterruptionMission> Mission;
  float BattleTimer{};
  float BattleAutoTimer{};
  Array<std::int32_t> ActionOrderList;
  Array<std::int32_t> ActionOrderListBackup;
  Ref<BattleInterruptionLog> BattleLog;
  List<Ref<BattleInterruptionQuestDefeatEnemyInfo>> QuestDefeatEnemyInfo;
  std::int32_t CheckNumber0{};
  std::int32_t CheckNumber1{};
  std::int32_t CheckNumber2{};
  std::int32_t CheckNumber3{};
  std::uint32_t CheckNumber4{};
};

}  // namespace velden
