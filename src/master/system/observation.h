// The areas that observation teams are sent to.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterObservationReward;
struct MasterQuestStoryQuest;

struct MasterObservationRecord {
  String Id;
  std::uint32_t SortNumber{};
  std::uint32_t BannerId{};
  String DisplayName;
  std::uint32_t Time{};  // minutes
  String Distance;       // how much is brought back, as a word
  VELDEN_LINK(ReleaseStoryQuest, MasterQuestStoryQuest)
  std::uint32_t ConsumeItemType{};  // EnumItemType
  String ConsumeItemId;
  std::uint32_t ConsumeAmount{};
  VELDEN_LINK(Reward, MasterObservationReward)
  std::uint32_t RecordSerialNo{};
};
struct MasterObservation : Table<MasterObservation, &MasterObservationRecord::Id> {
  // On a long trip each rider finds gems of his own. Help pages mention the four hours.
  static bool BringsGems(const MasterObservationRecord& place) { return place.Time >= 4 * 60; }

  static constexpr AssetUse AssetUses[] = {
      {"Assets/BundlizeTarget/UI/ObservationBanner/100/Atlas/observation_area_00{0}", "BannerId"}};
};

struct MasterObservationRewardRecord {
  String Id;
  std::uint32_t Number{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterObservationReward
    : Table<MasterObservationReward, &MasterObservationRewardRecord::Id, &MasterObservationRewardRecord::Number> {};

struct MasterObservationRewardNumTableRecord {
  String Id;
  std::uint32_t Number{};
  std::uint32_t Amount{};
};
struct MasterObservationRewardNumTable
    : Table<MasterObservationRewardNumTable, &MasterObservationRewardNumTableRecord::Id,
            &MasterObservationRewardNumTableRecord::Number> {};

}  // namespace velden
