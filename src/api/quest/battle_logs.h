// What a battle reports of its party and its course.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartyFreeSkill;
struct CommonQuestEndActionLog;
struct CommonQuestEndTurnLog;
struct CommonQuestStartRiderInfo;

struct CommonQuestStartLogData {
  std::uint32_t PartyCombatPower{};
  std::uint32_t BattleSpeed{};  // a SPEED_TYPE
  std::uint32_t AutoType{};     // an AUTO_TYPE
  std::uint32_t IsAutoLap{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t RetryType{};  // 2: a retry from a result screen; else 1
  String MasterPartySkillId;
  std::uint32_t PartySkillLevel{};
  Array<Ref<CommonQuestStartRiderInfo>> QuestStartRiderListArray;  // null for an empty slot
};

struct CommonQuestStartRiderInfo {
  String MasterRiderId;
  std::uint32_t RiderLevel{};
  std::uint32_t RiderTrustLevel{};
  String MasterTavrinId;
  std::uint32_t TavrinLevel{};
  std::uint32_t TavrinProficiencyLevel{};
  String CityBlessId;
  std::uint32_t CityBlessLevel{};
  std::uint32_t StartAddSp{};
  std::uint32_t MaxSp{};
  std::uint32_t Hp{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
  std::uint32_t RiderPassivesAtRecommendedPower{};  // how many are active because the party has the recommended power
  std::uint32_t TavrinPassivesAtRecommendedPower{};
  std::uint32_t HasPassivesAtRecommendedPower{};
  String TagSkill;
  String RiderSkill;
  String TavrinFirstSkill;
  String TavrinSecondSkill;
  Array<String> TagPassiveSkillListArray;
  Array<Ref<CommonPartyFreeSkill>> FreeSkillArray;
};

struct CommonQuestEndLogData {
  std::uint32_t MaxDamage{};
  std::uint32_t MaxDamageTaken{};
  std::uint32_t TotalDamageTaken{};
  std::uint32_t ClearTurn{};
  std::uint32_t ClearTime{};  // in seconds, like AutoPlayTime
  std::uint32_t AutoLapCount{};
  std::uint32_t AutoPlayTime{};
  std::uint32_t BattleSpeed{};  // a SPEED_TYPE
  std::uint32_t AutoType{};     // an AUTO_TYPE
  std::uint32_t IsAutoLap{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t MemoryStone{};
  Array<Ref<CommonQuestEndActionLog>> ActionLogListArray;
  Array<Ref<CommonQuestEndTurnLog>> TurnLogListArray;
  std::uint32_t PlayStyle{};
};

struct CommonQuestEndActionLog {
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Count{};
  std::uint32_t Team{};
  std::uint32_t AutoType{};
  String MasterRiderId;
  String EnemyId;
  String UnitName;
  String MasterTavrinId;
  std::uint32_t TargetRange{};
  String MasterSkillId;
  std::uint32_t SkillType{};
  std::uint32_t MemoryStone{};
};

struct CommonQuestEndTurnLog {
  std::uint32_t TurnType{};
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Team{};
  String MasterRiderId;
  String MasterTavrinId;
  String UnitName;
  std::uint32_t Hp{};
  std::uint32_t Sp{};
  String EnemyId;
  std::uint32_t Anomaly{};
  std::uint32_t AnomalyTurns{};
  std::uint32_t StatusBits{};
  std::uint32_t HasQuasiAnomaly{};
  std::uint32_t HasSlipDamage{};
  std::uint32_t StunValue{};
  std::uint32_t AttackRank{};
  std::uint32_t DefenseRank{};
  std::uint32_t IntelligenceRank{};
  std::uint32_t SpeedRank{};
  std::uint32_t FireResistance{};
  std::uint32_t NormalResistance{};
  std::uint32_t WaterResistance{};
  std::uint32_t ThunderResistance{};
  std::uint32_t IceResistance{};
  std::uint32_t DragonResistance{};
  std::uint32_t PlaceInTurn{};
  std::uint32_t CriticalCount{};
  std::uint32_t Damage{};
  std::uint32_t DamageTaken{};
  std::uint32_t Recover{};
};

struct CommonQuestRetireLogData {
  std::uint32_t MaxDamage{};
  std::uint32_t MaxDamageTaken{};
  std::uint32_t TotalDamageTaken{};
  std::uint32_t RetireTurn{};
  std::uint32_t RetireTime{};
  std::uint32_t AutoPlayTime{};
  std::uint32_t BattleSpeed{};  // a SPEED_TYPE
  std::uint32_t AutoType{};     // an AUTO_TYPE
  std::uint32_t IsAutoLap{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t MemoryStone{};
  std::uint32_t RetireType{};  // a RetireReason
  std::uint32_t PlayStyle{};
};

}  // namespace velden
