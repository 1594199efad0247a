// Combat power: what the stats are worth, and what its rankings bring.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterCombatPowerRecord {
  std::uint32_t ParameterTypeId{};  // EnumParameterType
  std::uint32_t Coef{};             // per 10,000
};
struct MasterCombatPower : Table<MasterCombatPower, &MasterCombatPowerRecord::ParameterTypeId> {};

VELDEN_ENUM(EnumCombatPowerGrade, NONE, RANK_SSS, RANK_SS, RANK_S, RANK_AAA, RANK_AA, RANK_A, RANK_B, RANK_C, RANK_D,
            RANK_E, MAX)

struct MasterCombatPowerGradeRecord {  // the best first
  std::uint32_t Grade{};               // EnumCombatPowerGrade
  std::uint32_t UpperRank{};           // the best rank in it; the next row begins where it ends
  std::uint32_t GroupNum{};
};
struct MasterCombatPowerGrade : Table<MasterCombatPowerGrade, &MasterCombatPowerGradeRecord::Grade> {};

struct MasterCombatPowerItemSet;

struct MasterCombatPowerGroupRankingRewardRecord {
  String Id;
  std::uint32_t Grade{};
  std::uint32_t Start{};
  std::uint32_t UpperRank{};
  VELDEN_LINK(MasterCombatPowerItemSetId, MasterCombatPowerItemSet)
  String DisplayName;
};
struct MasterCombatPowerGroupRankingReward
    : Table<MasterCombatPowerGroupRankingReward, &MasterCombatPowerGroupRankingRewardRecord::Id,
            &MasterCombatPowerGroupRankingRewardRecord::UpperRank> {};

struct MasterCombatPowerItemSetRecord {
  String Id;
  std::uint32_t Number{};
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterCombatPowerItemSet
    : Table<MasterCombatPowerItemSet, &MasterCombatPowerItemSetRecord::Id, &MasterCombatPowerItemSetRecord::Number> {};

VELDEN_ENUM(EnumCombatPowerValue, NONE, AMOUNT_OF_PAGE, OUT_OF_RANGE_RANK, OUT_OF_RANGE_SCORE, MAX)

struct MasterCombatPowerValueRecord {
  std::uint32_t CombatPowerValueType{};  // EnumCombatPowerValue
  std::uint32_t Value{};
};
struct MasterCombatPowerValue : Table<MasterCombatPowerValue, &MasterCombatPowerValueRecord::CombatPowerValueType> {};

}  // namespace velden
