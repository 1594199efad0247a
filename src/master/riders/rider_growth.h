// How a rider grows: stats and costs by level, limit breaks.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterRiderLevelEffectRecord {  // points of a curve: stats between two rows are interpolated
  String Id;
  std::uint32_t Level{};
  std::uint32_t Vitality{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct MasterRiderLevelEffect
    : Table<MasterRiderLevelEffect, &MasterRiderLevelEffectRecord::Id, &MasterRiderLevelEffectRecord::Level> {};

struct MasterRiderLevelExpRecord {  // what it costs to reach a level
  String Id;
  std::uint32_t Level{};
  std::uint32_t KurelAmount{};
  std::uint32_t BuildupAmount{};
};
struct MasterRiderLevelExp
    : Table<MasterRiderLevelExp, &MasterRiderLevelExpRecord::Id, &MasterRiderLevelExpRecord::Level> {};

struct MasterRiderLevelRewardRecord {
  String Id;
  std::uint32_t Level{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterRiderLevelReward
    : Table<MasterRiderLevelReward, &MasterRiderLevelRewardRecord::Id, &MasterRiderLevelRewardRecord::Level> {};

struct MasterRiderLimitBreakRecord {
  String LimitBreakId;
  std::uint32_t MaxLv{};  // the level cap that this step gives
  std::uint32_t GemAmount{};
  std::uint32_t KurelAmount{};
  std::uint32_t ItemType1{};
  String ItemId1;
  std::uint32_t Amount1{};
  std::uint32_t ItemType2{};
  String ItemId2;
  std::uint32_t Amount2{};
};
struct MasterRiderLimitBreak
    : Table<MasterRiderLimitBreak, &MasterRiderLimitBreakRecord::LimitBreakId, &MasterRiderLimitBreakRecord::MaxLv> {};

}  // namespace velden
