// What a battle reports of its course.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestEndActionLog {
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Count{};
  std::uint32_t Team{};
  std::uint32_t IsAuto{};
  String MstRiderId;
  String EnemyId;
  String UnitName;
  String MstTavrinId;
  std::uint32_t TargetRange{};
  String MstSkillId;
  std::uint32_t SkillType{};
  std::uint32_t MemoryStone{};
};

struct CommonQuestEndTurnLog {
  std::uint32_t TurnType{};
  std::uint32_t Wave{};
  std::uint32_t Turn{};
  std::uint32_t Team{};
  String MstRiderId;
  String MstTavrinId;
  String UnitName;
  std::uint32_t Hp{};
  std::uint32_t Sp{};
  String EnemyId;
  std::uint32_t AbnormalCondition{};
  std::uint32_t AbnormalConditionQuantity{};
  std::uint32_t SubAbnormalCondition{};
  std::uint32_t SubAbnormalConditionQuantity{};
  std::uint32_t IsSlipCondition{};
  std::uint32_t StunValue{};
  std::uint32_t AttackRank{};
  std::uint32_t DefenseRank{};
  std::uint32_t IntelligenceRank{};
  std::uint32_t SpeedRank{};
  std::uint32_t FireRegistPrm{};
  std::uint32_t NormalRegistPrm{};
  std::uint32_t WaterRegistPrm{};
  std::uint32_t ThunderRegistPrm{};
  std::uint32_t IceRegistPrm{};
  std::uint32_t DragonRegistPrm{};
  std::uint32_t OrderAction{};
  std::uint32_t CuriticalCount{};
  std::uint32_t Damage{};
  std::uint32_t ReceiveDamage{};
  std::uint32_t Recover{};
};

}  // namespace velden
