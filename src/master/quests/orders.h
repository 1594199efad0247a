// Settings of orders, tasks that the servers hand out by type and difficulty. The client reads none of them: the
// servers send each order complete.
#pragma once
#include "engine/values/enums.h"
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

struct MasterGameMissionBeginner;
struct MasterOrderRewardItem;
struct MasterOrderRewardItemSet;
struct MasterOrderRewardRateLotTable;

VELDEN_ENUM(EnumOrderType, NONE, EVENT, NOT_CLEAR, JUST, HARD, COMPLETE, MAX)
VELDEN_ENUM(EnumOrderDifficulty, NONE, EASY, NORMAL, HARD, MAX)

struct MasterOrderClearNumLimitRecord {
  std::uint32_t OrderType{};   // EnumOrderType
  std::uint32_t Difficulty{};  // EnumOrderDifficulty
  std::uint32_t Limit{};
};
struct MasterOrderClearNumLimit : Table<MasterOrderClearNumLimit, &MasterOrderClearNumLimitRecord::OrderType,
                                        &MasterOrderClearNumLimitRecord::Difficulty> {};

struct MasterOrderDenyQuestListRecord {
  std::uint32_t TargetQuestType{};  // EnumQuestCategory
  String TargetQuestId;
};
struct MasterOrderDenyQuestList : Table<MasterOrderDenyQuestList, &MasterOrderDenyQuestListRecord::TargetQuestType,
                                        &MasterOrderDenyQuestListRecord::TargetQuestId> {};

struct MasterOrderDifficultyToPowerRateRecord {
  std::uint32_t OrderDifficulty{};
  std::uint32_t PowerRate{};
};
struct MasterOrderDifficultyToPowerRate
    : Table<MasterOrderDifficultyToPowerRate, &MasterOrderDifficultyToPowerRateRecord::OrderDifficulty> {};

struct MasterOrderPowerRateRecord {
  std::uint32_t OrderType{};
  std::uint32_t PowerRate{};
};
struct MasterOrderPowerRate
    : Table<MasterOrderPowerRate, &MasterOrderPowerRateRecord::OrderType, &MasterOrderPowerRateRecord::PowerRate> {};

struct MasterOrderOrderTypeDefaultNumRecord {
  std::uint32_t OrderType{};
  std::uint32_t DefaultNum{};
};
struct MasterOrderOrderTypeDefaultNum
    : Table<MasterOrderOrderTypeDefaultNum, &MasterOrderOrderTypeDefaultNumRecord::OrderType> {};

struct MasterOrderOrderTypeLotRecord {
  std::uint32_t OrderType{};
  std::uint32_t Weight{};
};
struct MasterOrderOrderTypeLot : Table<MasterOrderOrderTypeLot, &MasterOrderOrderTypeLotRecord::OrderType> {};

struct MasterOrderOrderTypeLotNumRecord {
  std::uint32_t DrawCount{};
};
struct MasterOrderOrderTypeLotNum : Table<MasterOrderOrderTypeLotNum, &MasterOrderOrderTypeLotNumRecord::DrawCount> {};

struct MasterOrderReleaseGameMissionRecord {
  String Id;
  VELDEN_LINK(BeginnerGameMissionId, MasterGameMissionBeginner)
};
struct MasterOrderReleaseGameMission : Table<MasterOrderReleaseGameMission, &MasterOrderReleaseGameMissionRecord::Id> {
};

struct MasterOrderRewardRecord {
  std::uint32_t OrderType{};
  std::uint32_t Difficulty{};
  VELDEN_LINK(OrderRewardItem, MasterOrderRewardItem)
};
struct MasterOrderReward
    : Table<MasterOrderReward, &MasterOrderRewardRecord::OrderType, &MasterOrderRewardRecord::Difficulty> {};

struct MasterOrderRewardItemRecord {
  String Id;
  std::uint32_t Start{};
  std::uint32_t End{};
  VELDEN_LINK(OrderRewardItemSet, MasterOrderRewardItemSet)
};
struct MasterOrderRewardItem
    : Table<MasterOrderRewardItem, &MasterOrderRewardItemRecord::Id, &MasterOrderRewardItemRecord::Start> {};

using MasterOrderRewardItemSetRecord = ItemSetRecord;
struct MasterOrderRewardItemSet : ItemSet<MasterOrderRewardItemSet> {};

struct MasterOrderRewardRateRecord {
  std::uint32_t OrderType{};
  std::uint32_t Difficulty{};
  VELDEN_LINK(LotTable, MasterOrderRewardRateLotTable)
};
struct MasterOrderRewardRate
    : Table<MasterOrderRewardRate, &MasterOrderRewardRateRecord::OrderType, &MasterOrderRewardRateRecord::Difficulty> {
};

struct MasterOrderRewardRateLotTableRecord {
  String Id;
  std::uint32_t Rate{};
  std::uint32_t Weight{};
};
struct MasterOrderRewardRateLotTable : Table<MasterOrderRewardRateLotTable, &MasterOrderRewardRateLotTableRecord::Id,
                                             &MasterOrderRewardRateLotTableRecord::Rate> {};

}  // namespace velden
