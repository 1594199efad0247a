// Missions for a limited time or a campaign. All times are Unix seconds.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterGameMissionLimited;
struct MasterGameMissionLimitedTerm;
struct MasterGameMissionRewardLimited;
struct MasterGameMissionZuvePoint;
struct MasterZuvePointGameMissionGroup;

struct MasterGameMissionLimitedRecord {
  VELDEN_LINK(MasterGameMissionLimitedTermId, MasterGameMissionLimitedTerm)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};  // EnumGameMissionConditionType
  String ConditionId;             // in the table of that type
  VELDEN_LINK(PreGameMission, MasterGameMissionLimited)
  VELDEN_LINK(RewardId, MasterGameMissionRewardLimited)
  String Description;
  std::uint32_t Start{};
  std::uint32_t JumpSceneType{};  // EnumGameMissionJumpSceneType
  std::uint32_t RecordSerialNo{};
};
struct MasterGameMissionLimited : Table<MasterGameMissionLimited, &MasterGameMissionLimitedRecord::Id> {};

struct MasterGameMissionLimitedTermRecord {
  String Id;
  String Name;
  String ShortName;  // on its tab
  std::uint32_t ButtonPriority{};
  std::uint32_t Start{};
  std::uint32_t End{};
};
struct MasterGameMissionLimitedTerm : Table<MasterGameMissionLimitedTerm, &MasterGameMissionLimitedTermRecord::Id> {};

struct MasterGameMissionZuvePointRecord {
  VELDEN_LINK(MasterZuvePointGameMissionGroupId, MasterZuvePointGameMissionGroup)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};
  String ConditionId;
  VELDEN_LINK(PreGameMission, MasterGameMissionZuvePoint)
  std::uint32_t RewardValue{};  // zuve points
  String Description;
  std::uint32_t Start{};
};
struct MasterGameMissionZuvePoint : Table<MasterGameMissionZuvePoint, &MasterGameMissionZuvePointRecord::Id> {};

struct MasterZuvePointGameMissionGroupRecord {
  String Id;  // also the item id of the zuve points that its missions bring
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  std::uint32_t PointEndDate{};  // when those points expire
  std::uint32_t RecordSerialNo{};
};
struct MasterZuvePointGameMissionGroup
    : Table<MasterZuvePointGameMissionGroup, &MasterZuvePointGameMissionGroupRecord::Id> {};

struct MasterGameMissionSerialCampaignRecord {  // the reward is a serial code
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  String Description;
  std::uint32_t ConditionType{};
  String ConditionId;
  String ConditionDescription;
  std::uint32_t CampaignStart{};
  std::uint32_t CampaignEnd{};
  std::uint32_t ConditionStart{};
  std::uint32_t ConditionEnd{};
  std::uint32_t SerialValidUntil{};  // the code's last moment
  std::uint32_t JumpSceneType{};
  std::uint32_t RecordSerialNo{};
};
struct MasterGameMissionSerialCampaign
    : Table<MasterGameMissionSerialCampaign, &MasterGameMissionSerialCampaignRecord::Id> {};

struct MasterGameMissionGooglePlayRecord {  // the servers tell which achievements to unlock
  String Id;
  String GooglePlayId;
  std::uint32_t SortNumber{};
  std::uint32_t ConditionType{};
  String ConditionId;
  String PreGameMission;
  std::uint32_t Start{};
};
struct MasterGameMissionGooglePlay : Table<MasterGameMissionGooglePlay, &MasterGameMissionGooglePlayRecord::Id> {};

}  // namespace velden
