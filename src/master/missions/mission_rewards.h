// What missions bring, by their RewardId. Players see a list in the order of the file, whatever Idx says.
#pragma once
#include "master/table.h"

namespace velden {

struct GameMissionRewardRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
template <class Self>
using GameMissionRewards = Table<Self, &GameMissionRewardRecord::Id, &GameMissionRewardRecord::Idx>;

using MasterGameMissionRewardBeginnerRecord = GameMissionRewardRecord;
struct MasterGameMissionRewardBeginner : GameMissionRewards<MasterGameMissionRewardBeginner> {};
using MasterGameMissionRewardDailyRecord = GameMissionRewardRecord;
struct MasterGameMissionRewardDaily : GameMissionRewards<MasterGameMissionRewardDaily> {};
using MasterGameMissionRewardWeeklyRecord = GameMissionRewardRecord;
struct MasterGameMissionRewardWeekly : GameMissionRewards<MasterGameMissionRewardWeekly> {};
using MasterGameMissionRewardRegularRecord = GameMissionRewardRecord;
struct MasterGameMissionRewardRegular : GameMissionRewards<MasterGameMissionRewardRegular> {};
using MasterGameMissionRewardLimitedRecord = GameMissionRewardRecord;
struct MasterGameMissionRewardLimited : GameMissionRewards<MasterGameMissionRewardLimited> {};

}  // namespace velden
