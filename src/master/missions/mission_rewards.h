// What missions bring, by their RewardId. Players see a list in the order of the file, whatever Idx says.
#pragma once
#include "master/items/item_set.h"

namespace velden {

using MasterGameMissionRewardBeginnerRecord = ItemSetRecord;
struct MasterGameMissionRewardBeginner : ItemSet<MasterGameMissionRewardBeginner> {};
using MasterGameMissionRewardDailyRecord = ItemSetRecord;
struct MasterGameMissionRewardDaily : ItemSet<MasterGameMissionRewardDaily> {};
using MasterGameMissionRewardWeeklyRecord = ItemSetRecord;
struct MasterGameMissionRewardWeekly : ItemSet<MasterGameMissionRewardWeekly> {};
using MasterGameMissionRewardRegularRecord = ItemSetRecord;
struct MasterGameMissionRewardRegular : ItemSet<MasterGameMissionRewardRegular> {};
using MasterGameMissionRewardLimitedRecord = ItemSetRecord;
struct MasterGameMissionRewardLimited : ItemSet<MasterGameMissionRewardLimited> {};

}  // namespace velden
