// Missions that every player has. The servers count and reward them; these rows tell what to show.
#pragma once
#include "master/table.h"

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
  std::uint32_t SortNumber{};     // of 40
  std::uint32_t ConditionType{};  // EnumGameMissionConditionType
  String ConditionId;             // in the table of that type
  String PreGameMission;
  String RewardId;
  String Description;
  std::uint32_t Start{};
  std::uint32_t JumpSceneType{};  // EnumGameMissionJumpSceneType
  String HintMessage;
  std::uint32_t RecordSerialNo{};  // rows with a lower one than the current mission's are done
  MasterGameMissionBeginner& PreGameMissionTable() const { return TableOf<MasterGameMissionBeginner>(); }
  MasterGameMissionRewardBeginner& RewardIdTable() const { return TableOf<MasterGameMissionRewardBeginner>(); }
};
struct MasterGameMissionBeginner : Table<MasterGameMissionBeginner, &MasterGameMissionBeginnerRecord::Id> {};

template <class Missions, class Rewards>
struct RecurringMissionRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};
  String ConditionId;
  String PreGameMission;
  String RewardId;
  String Description;
  std::uint32_t Start{};
  std::uint32_t JumpSceneType{};
  std::uint32_t RecordSerialNo{};
  Missions& PreGameMissionTable() const { return TableOf<Missions>(); }
  Rewards& RewardIdTable() const { return TableOf<Rewards>(); }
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
  String PreGameMission;
  String RewardId;
  std::uint32_t Trophy{};  // EnumGameMissionTrophy
  String Description;
  std::uint32_t Start{};
  std::uint32_t RecordSerialNo{};
  MasterGameMissionRegular& PreGameMissionTable() const { return TableOf<MasterGameMissionRegular>(); }
  MasterGameMissionRewardRegular& RewardIdTable() const { return TableOf<MasterGameMissionRewardRegular>(); }
};
struct MasterGameMissionRegular : Table<MasterGameMissionRegular, &MasterGameMissionRegularRecord::Id> {};

}  // namespace velden
