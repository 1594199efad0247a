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
  std::uint32_t PlayerUnitDownNum{};
  std::uint32_t ExistAliveEnemy{};
  std::uint32_t TotalDamageNum{};
  std::uint32_t AttackCriticalNum{};
  std::uint32_t AttackWeakNum{};
  std::uint32_t MemoryStoneUseNum{};
  Array<std::uint32_t> AnomalyGrantNum;
  Array<std::uint32_t> AnomalyRecieveNum;
  std::uint32_t CheckNumber{};
  std::uint32_t MaxDamage{};
  std::uint32_t MaxReceiveDamage{};
  Array<std::uint32_t> TotalUnitDamageNumArray;
  Array<std::uint32_t> TotalUnitReceiveDamageNumArray;
  Array<std::uint32_t> TotalUnitRecoverNumArray;
  std::uint32_t Dummy14{};
  Array<std::uint32_t> DefeatActSkillTypeNum;
  Array<std::uint32_t> DefeatAttributeTypeNum;
  std::uint32_t SameTimeDefeatNum{};
  Array<std::uint32_t> AttackAttributeNum;
  Array<std::uint32_t> PlActionTypeNum;
  Array<std::uint32_t> TotalUnitAnomalyDamageNumArray;
  Array<std::uint32_t> MaxRankUpArray;
  Array<std::uint32_t> MaxRankDownArray;
  Array<std::uint32_t> AttackCriticalNumArray;
};

struct BattleInterruptionSkillEffectAmount {
  std::int32_t FixedAmount{};
  std::int32_t SkillAmount{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitPassiveCover {
  String PassivePackageId;
  std::int32_t Amount{};
  std::uint32_t IsExecute{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruprionUnitDamageRate {
  Array<Ref<BattleInterruptionSkillEffectAmount>> DamageUpRateAmount;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageUpRateAmount;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AttributeDamageDownRateAmount;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionPassivePackage {
  Array<std::uint32_t> TargetUnitNoArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionPassiveSkill {
  std::uint32_t Count{};
  std::uint32_t IsActive{};
  Array<Ref<BattleInterruptionPassivePackage>> PassivePackageArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionActiveSkill {
  String Id;
  std::int32_t Count{};
  std::uint32_t AttackNum{};
  std::int32_t AddPower{};
  std::int32_t CoolTimeTurn{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionTurnResetParams {
  Array<std::int32_t> ParamArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterrupionSkillParamInfoData {
  std::int32_t ParamType{};
  std::int32_t Value{};
  std::uint32_t EffectSelectType{};
  std::int32_t Turn{};
  std::int32_t GrantUnitNo{};
  Array<std::uint32_t> PackageIdCharCodeArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillParamsData {
  Array<Ref<BattleInterrupionSkillParamInfoData>> SkillParamArray;
  Array<Ref<BattleInterrupionSkillParamInfoData>> AccessoryParamArray;
  Array<Ref<BattleInterrupionSkillParamInfoData>> SkillEverParamArray;
};

struct BattleInterruptionSkillIndividualStatusInfoData {
  std::uint32_t IsActive{};
  std::int32_t Param1{};
  std::int32_t Param2{};
  std::int32_t Param3{};
  std::uint32_t CanNotRemove{};
  std::int32_t ActiveCount{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillIndividualStatusData {
  Array<Ref<BattleInterruptionSkillIndividualStatusInfoData>> SkillStatusInfoArray;
};

struct BattleInterruptionSkillStatusInfoData {
  std::uint32_t IsActive{};
  std::int32_t Param1{};
  std::int32_t Param2{};
  std::int32_t Param3{};
  std::int32_t Param4{};
  std::int32_t Turn{};
  std::uint32_t CanNotRemove{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionSkillStatusData {
  Array<Ref<BattleInterruptionSkillStatusInfoData>> SkillStatusInfoArray;
};

struct BattleInterruptionAttributeRankData {
  Array<std::uint32_t> RankArray;
  Array<std::uint32_t> ActiveTurnArray;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankupTurnExtentionAry;
};

struct BattleInterruptionParamRankData {
  Array<std::uint32_t> RankArray;
  Array<std::uint32_t> ActiveTurnArray;
  std::uint32_t CheckNumber{};
  Array<Ref<BattleInterruptionSkillEffectAmount>> RankupTurnExtentionAry;
};

struct BattleInterruptionUnitParam {
  std::int32_t AddSkillParam{};
  std::int32_t AddSkillParamEver{};
  std::int32_t RateSkillAmount{};
  std::int32_t AddAccessoryParam{};
  std::uint32_t CheckNumber{};
};

struct BattleInterruprionAttributeResistance {
  Array<std::int32_t> AmountArray;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AddAmountArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruprionAnomalyGuard {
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
  Ref<BattleInterruprionAnomalyGuard> AnomalyGuard;
  Array<Ref<BattleInterruptionSkillEffectAmount>> AnomalyMagniArray;
  std::uint32_t CheckNumber{};
};

struct BattleInterruptionUnitData {
  std::uint32_t Hp{};
  std::uint32_t Sp{};
  std::uint32_t StatusBit{};
  Ref<BattleInterruptionAnomalyState> AnomalyState;
  Ref<BattleInterruprionAttributeResistance> AttributeResistance;
  Array<Ref<BattleInterruptionUnitParam>> UnitParamArray;
  Ref<BattleInterruptionParamRankData> ParamRankData;
  Ref<BattleInterruptionAttributeRankData> AttributeRankData;
  Ref<BattleInterruptionSkillStatusData> SkillStatusData;
  Ref<BattleInterruptionSkillIndividualStatusData> SkillIndividualStatusData;
  Ref<BattleInterruptionSkillParamsData> SkillParamsData;
  Ref<BattleInterruptionTurnResetParams> TurnResetParams;
  Array<Ref<BattleInterruptionActiveSkill>> ActiveSkillArray;
  std::uint32_t CurrentStunValue{};
  std::uint32_t StunCanNotRemove{};
  Array<Ref<BattleInterruptionPassiveSkill>> PassiveSkillArray;
  Ref<BattleInterruprionUnitDamageRate> UnitDamageRate;
  std::uint32_t ActionCount{};
  std::uint32_t BiAttackCount{};
  std::uint32_t NextTableNo{};
  Array<std::int32_t> ActionTableCountArray;
  std::int32_t StateIndex{};
  std::uint32_t CheckNumber{};
  std::uint32_t LimitBreakSp{};
  Ref<BattleInterruptionAttributeRankData> AttributeAttackRankData;
  Array<Ref<BattleInterruptionUnitPassiveCover>> PassiveCoverArray;
};

struct BattleInterruptionData {
  std::uint32_t Version{};
  std::uint32_t QuestUniqueIdNumber{};
  Array<Ref<BattleInterruptionUnitData>> UnitArray;
  std::uint32_t WaveNum{};
  std::uint32_t TurnNum{};
  std::uint32_t BlockTurnNum{};
  std::uint32_t MemoryStornCount{};
  std::uint32_t MemoryStornAmount{};
  std::uint32_t IsMemoryStornUse{};
  std::int32_t SelectSkillId{};
  std::int32_t SelectTargetId{};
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
