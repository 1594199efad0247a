// What a raid battle reports of its two parties and its course.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartyFreeSkill;
struct CommonRaidBattleEndActionLog;
struct CommonRaidBattleEndTurnLog;
struct CommonRaidBattleStartTagInfo;

struct CommonRaidBattleStartLogData {
  std::uint32_t PartyCombatPower{};
  std::uint32_t SupportPartyCombatPower{};
  String MasterPartySkillId;
  std::uint32_t PartySkillLevel{};
  std::uint32_t BattleSpeed{};  // a SPEED_TYPE
  std::uint32_t AutoType{};     // an AUTO_TYPE
  std::uint32_t SkipsPerformances{};
  Array<Ref<CommonRaidBattleStartTagInfo>> RaidBattleStartTagListArray;  // own, then support; null for an empty slot
};

struct CommonRaidBattleStartTagInfo {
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
  String TagSkill;
  String RiderSkill;
  String TavrinFirstSkill;
  String TavrinSecondSkill;
  Array<Ref<CommonPartyFreeSkill>> FreeSkillArray;
  std::uint32_t OwnerType{};  // 1: the player's; 2: support
};

struct CommonRaidBattleEndLogData {
  std::uint32_t PartyCombatPower{};
  std::uint32_t SupportCombatPower{};
  std::uint32_t MaxDamage{};
  std::uint32_t MaxDamageTaken{};
  std::uint32_t TotalDamageTaken{};
  std::uint32_t ClearTime{};  // in seconds, like AutoPlayTime
  std::uint32_t AutoPlayTime{};
  std::uint32_t BattleSpeed{};
  std::uint32_t AutoType{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t MemoryStone{};
  Array<Ref<CommonRaidBattleEndActionLog>> ActionLogListArray;
  Array<Ref<CommonRaidBattleEndTurnLog>> TurnLogListArray;
  std::uint32_t PlayStyle{};
};

struct CommonRaidBattleEndActionLog {
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Count{};
  std::uint32_t Team{};
  std::uint32_t AutoType{};
  String MasterRiderId;
  String MasterTavrinId;
  std::uint32_t TargetRange{};
  String MasterSkillId;
  std::uint32_t SkillType{};
  std::uint32_t MemoryStone{};
};

struct CommonRaidBattleEndTurnLog {
  std::uint32_t TurnType{};
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Team{};
  String MasterRiderId;
  String MasterTavrinId;
  std::uint32_t Hp{};
  std::uint32_t Sp{};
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

struct CommonRaidBattleRetireLogData {
  std::uint32_t PartyCombatPower{};
  std::uint32_t SupportCombatPower{};
  std::uint32_t MaxDamage{};
  std::uint32_t TotalDamage{};  // dealt by both parties
  std::uint32_t MaxDamageTaken{};
  std::uint32_t TotalDamageTaken{};
  std::uint32_t RetireTurn{};
  std::uint32_t RetireTime{};
  std::uint32_t AutoPlayTime{};
  std::uint32_t BattleSpeed{};
  std::uint32_t AutoType{};
  std::uint32_t SkipsPerformances{};
  std::uint32_t MemoryStone{};
  std::uint32_t PlayStyle{};
  std::uint32_t RetireType{};  // a RetireReason
};

}  // namespace velden
