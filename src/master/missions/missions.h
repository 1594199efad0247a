// Missions that every player has. The servers count and reward them; these rows tell what to show.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterGameMissionBeginner;
struct MasterGameMissionDaily;
struct MasterGameMissionRegular;
struct MasterGameMissionRewardBeginner;
struct MasterGameMissionRewardDaily;
struct MasterGameMissionRewardRegular;
struct MasterGameMissionRewardWeekly;
struct MasterGameMissionWeekly;

struct MasterGameMissionBeginnerRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};     // its place among the 40
  std::uint32_t ConditionType{};  // EnumGameMissionConditionType
  String ConditionId;             // in the table of that type; if it has none: how often
  VELDEN_LINK(PreGameMission, MasterGameMissionBeginner)
  VELDEN_LINK(RewardId, MasterGameMissionRewardBeginner)
  String Description;
  std::uint32_t Start{};
  std::uint32_t JumpSceneType{};  // EnumGameMissionJumpSceneType
  String HintMessage;
  std::uint32_t RecordSerialNo{};  // rows with a lower one than the current mission's are done
};
struct MasterGameMissionBeginner : Table<MasterGameMissionBeginner, &MasterGameMissionBeginnerRecord::Id> {
  static constexpr auto BeginnerMissionIdOrderOpen = "初心者用ミッション23";  // its reward opens the orders
};

template <class Missions, class Rewards>
struct RecurringMissionRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};
  String ConditionId;
  VELDEN_LINK(PreGameMission, Missions)
  VELDEN_LINK(RewardId, Rewards)
  String Description;
  std::uint32_t Start{};
  std::uint32_t JumpSceneType{};
  std::uint32_t RecordSerialNo{};
};
using MasterGameMissionDailyRecord = RecurringMissionRecord<MasterGameMissionDaily, MasterGameMissionRewardDaily>;
struct MasterGameMissionDaily : Table<MasterGameMissionDaily, &MasterGameMissionDailyRecord::Id> {};
using MasterGameMissionWeeklyRecord = RecurringMissionRecord<MasterGameMissionWeekly, MasterGameMissionRewardWeekly>;
struct MasterGameMissionWeekly : Table<MasterGameMissionWeekly, &MasterGameMissionWeeklyRecord::Id> {};

struct MasterGameMissionRegularRecord {  // each earns a trophy, once
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};
  String ConditionId;
  VELDEN_LINK(PreGameMission, MasterGameMissionRegular)
  VELDEN_LINK(RewardId, MasterGameMissionRewardRegular)
  std::uint32_t Trophy{};  // EnumGameMissionTrophy
  String Description;
  std::uint32_t Start{};
  std::uint32_t RecordSerialNo{};
};
struct MasterGameMissionRegular : Table<MasterGameMissionRegular, &MasterGameMissionRegularRecord::Id> {};

}  // namespace velden
