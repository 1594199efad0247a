// What missions ask for that count levels, power and purchases. Their TargetValue is the servers' business.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterRider;
struct MasterRiderCategory;

struct MasterGameMissionConditionRiderLevelTargetRecord {
  String Id;
  String RiderName;  // the rider's id
  std::uint32_t TargetValue{};
  MasterRider& RiderNameTable() const { return TableOf<MasterRider>(); }
};
struct MasterGameMissionConditionRiderLevelTarget
    : Table<MasterGameMissionConditionRiderLevelTarget, &MasterGameMissionConditionRiderLevelTargetRecord::Id> {};

struct MasterGameMissionConditionRiderTrustLevelRecord {
  String Id;
  String RiderCategoryId;
  std::uint32_t TargetValue{};
  MasterRiderCategory& RiderCategoryIdTable() const { return TableOf<MasterRiderCategory>(); }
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
