// What the home screen and the loading screens show.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterHomeReward;
struct MasterHomeTips;
struct MasterResourceHomeBackground;

struct MasterHomeBannerNoticeRecord {
  String Id;
  std::uint32_t SortNo{};  // the highest comes first; with 0 it is never shown
  String ResourcePath;
  String LinkTo;
  VELDEN_LINK(TapReward, MasterHomeReward)  // empty or "なし": none
  std::uint32_t RewardPresentTiming{};
  String RewardPresentMessage;
  std::uint32_t StartDate{};  // Unix seconds, like all dates in tables
  std::uint32_t EndDate{};
};
struct MasterHomeBannerNotice : Table<MasterHomeBannerNotice, &MasterHomeBannerNoticeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

struct MasterHomeRewardRecord {
  String Id;
  std::uint32_t Order{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterHomeReward : Table<MasterHomeReward, &MasterHomeRewardRecord::Id, &MasterHomeRewardRecord::Order> {};

VELDEN_ENUM(EnumHomeLoadingType, NONE, TITLE_TO_HOME, QUEST_TO_BATTLE, QUEST_TO_SCENARIO, MAX)
VELDEN_ENUM(EnumHomeTipsType, NONE, RIDER, TAVRIN, CITY, MESSAGE_ONLY, MESSAGE_ONLY_FOR_WORLD, MAX)

struct MasterHomeTipsRecord {
  String Id;
  std::uint32_t TipsType{};  // EnumHomeTipsType
  String TipsId;             // of the rider category, tavrin category or city that the type names
  String Message;
};
struct MasterHomeTips : Table<MasterHomeTips, &MasterHomeTipsRecord::Id> {};

struct MasterHomeTipsGroupRecord {
  std::uint32_t LoadingType{};  // EnumHomeLoadingType
  VELDEN_LINK(MasterTips, MasterHomeTips)
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
};
struct MasterHomeTipsGroup
    : Table<MasterHomeTipsGroup, &MasterHomeTipsGroupRecord::LoadingType, &MasterHomeTipsGroupRecord::MasterTips> {};

struct MasterHomeBackgroundScheduleRecord {
  String Id;
  VELDEN_LINK(MasterResourceHomeBackgroundId, MasterResourceHomeBackground)
  String BackgroundMusic;
  std::uint32_t Start{};
  std::uint32_t End{};
};
struct MasterHomeBackgroundSchedule : Table<MasterHomeBackgroundSchedule, &MasterHomeBackgroundScheduleRecord::Id> {};

}  // namespace velden
