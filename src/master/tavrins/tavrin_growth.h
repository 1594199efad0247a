// How a tavrin grows: as a rider does, in tables of the same columns.
#pragma once
#include "master/riders/rider_growth.h"
#include "master/table.h"

namespace velden {

using MasterTavrinLevelEffectRecord = MasterRiderLevelEffectRecord;
struct MasterTavrinLevelEffect
    : Table<MasterTavrinLevelEffect, &MasterTavrinLevelEffectRecord::Id, &MasterTavrinLevelEffectRecord::Level> {};
using MasterTavrinLevelExpRecord = MasterRiderLevelExpRecord;
struct MasterTavrinLevelExp
    : Table<MasterTavrinLevelExp, &MasterTavrinLevelExpRecord::Id, &MasterTavrinLevelExpRecord::Level> {};
using MasterTavrinLevelRewardRecord = MasterRiderLevelRewardRecord;
struct MasterTavrinLevelReward
    : Table<MasterTavrinLevelReward, &MasterTavrinLevelRewardRecord::Id, &MasterTavrinLevelRewardRecord::Level> {};
using MasterTavrinLimitBreakRecord = MasterRiderLimitBreakRecord;
struct MasterTavrinLimitBreak
    : Table<MasterTavrinLimitBreak, &MasterTavrinLimitBreakRecord::LimitBreakId, &MasterTavrinLimitBreakRecord::MaxLv> {
};

}  // namespace velden
