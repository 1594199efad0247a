// The conditions of missions that count levels, power and purchases. Only the servers use their TargetValue.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterRider;
struct MasterRiderCategory;

struct MasterGameMissionConditionRiderLevelTargetRecord {
  String Id;
  VELDEN_LINK(RiderName, MasterRider)  // the rider's id
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionRiderLevelTarget
    : Table<MasterGameMissionConditionRiderLevelTarget, &MasterGameMissionConditionRiderLevelTargetRecord::Id> {};

struct MasterGameMissionConditionRiderTrustLevelRecord {
  String Id;
  VELDEN_LINK(RiderCategoryId, MasterRiderCategory)
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionRiderTrustLevel
    : Table<MasterGameMissionConditionRiderTrustLevel, &MasterGameMissionConditionRiderTrustLevelRecord::Id> {};

struct MasterGameMissionConditionShopBuyNameRecord {
  String Id;
  std::uint32_t Category{};  // EnumShopCategory
  String ShopId;
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionShopBuyName
    : Table<MasterGameMissionConditionShopBuyName, &MasterGameMissionConditionShopBuyNameRecord::Id> {};

struct MasterGameMissionConditionShopCategoryRecord {
  String Id;
  std::uint32_t Category{};  // EnumShopCategory
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionShopCategory
    : Table<MasterGameMissionConditionShopCategory, &MasterGameMissionConditionShopCategoryRecord::Id> {};

struct GameMissionTargetRecord {
  String Id;
  std::uint32_t TargetValue{};
};
using MasterGameMissionConditionShopLimitedRecord = GameMissionTargetRecord;
struct MasterGameMissionConditionShopLimited
    : Table<MasterGameMissionConditionShopLimited, &GameMissionTargetRecord::Id> {};
using MasterGameMissionConditionUserCombatPowerRecord = GameMissionTargetRecord;
struct MasterGameMissionConditionUserCombatPower
    : Table<MasterGameMissionConditionUserCombatPower, &GameMissionTargetRecord::Id> {};
using MasterGameMissionConditionUserLevelRecord = GameMissionTargetRecord;
struct MasterGameMissionConditionUserLevel : Table<MasterGameMissionConditionUserLevel, &GameMissionTargetRecord::Id> {
};

}  // namespace velden
