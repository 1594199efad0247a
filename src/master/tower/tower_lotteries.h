// A tower's floor events, enemies and treasures. The servers draw; weights are relative.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterItemTowerBless;
struct MasterTowerTreasureReward;

VELDEN_ENUM(EnumTowerFloorEventType, NONE, TREASURE, FRIEND, BLESS, GROUP_BOSS, FLOOR_BOSS, FALL_DOWN, GOAL, START, MAX)

struct MasterTowerEventLotteryRecord {
  String Id;
  std::uint32_t EventType{};  // EnumTowerFloorEventType
  String EventId;
  std::uint32_t Weight{};
};
struct MasterTowerEventLottery
    : Table<MasterTowerEventLottery, &MasterTowerEventLotteryRecord::Id, &MasterTowerEventLotteryRecord::EventType> {};

struct MasterTowerBlessSetRecord {  // the first one is the tower's blessing
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
};
struct MasterTowerBlessSet
    : Table<MasterTowerBlessSet, &MasterTowerBlessSetRecord::Id, &MasterTowerBlessSetRecord::Idx> {};

struct MasterTowerBlessLotteryRecord {
  String Id;
  VELDEN_LINK(MasterTowerBlessId, MasterItemTowerBless)
  std::uint32_t Weight{};
};
struct MasterTowerBlessLottery : Table<MasterTowerBlessLottery, &MasterTowerBlessLotteryRecord::Id,
                                       &MasterTowerBlessLotteryRecord::MasterTowerBlessId> {};

struct MasterTowerTreasureLotteryRecord {
  String Id;
  std::uint32_t Weight{};
  VELDEN_LINK(TreasureReward, MasterTowerTreasureReward)
};
struct MasterTowerTreasureLottery : Table<MasterTowerTreasureLottery, &MasterTowerTreasureLotteryRecord::Id,
                                          &MasterTowerTreasureLotteryRecord::TreasureReward> {};

VELDEN_ENUM(EnumTowerTreasureType, NONE, NORMAL, LIMIT, MAX)

// The client never loads it.
struct MasterTowerTreasureRewardRecord {
  String Id;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t TreasureType{};  // EnumTowerTreasureType
  std::uint32_t OccurrenceLimit{};
};
struct MasterTowerTreasureReward : Table<MasterTowerTreasureReward, &MasterTowerTreasureRewardRecord::Id> {};

}  // namespace velden
