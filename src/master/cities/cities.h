// Cities and their blessings.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterCityBless;
struct MasterCityBlessItem;
struct MasterQuestStoryQuest;

struct MasterCityRecord {
  String Id;  // the row "なし" is the home of riders without a city
  String Epithet;
  String DisplayName;
  VELDEN_LINK(MasterCityBlessItemId, MasterCityBlessItem)
  VELDEN_LINK(MasterCityBlessId, MasterCityBless)  // always the city's own id: some readers look its ranks up by that
  String ResourceId;                               // two digits
  std::uint32_t SortNumber{};                      // 0: in no list of cities
  VELDEN_LINK(ConditionQuest, MasterQuestStoryQuest)  // clearing it opens the blessing
  std::uint32_t RecordSerialNo{};
};
struct MasterCity : Table<MasterCity, &MasterCityRecord::Id> {
  static constexpr AssetUse AssetUses[] = {
      {"Assets/BundlizeTarget/Stage/st_1{0}_001/Res/st_1{0}_001_D_bg", "ResourceId"},
      {"Assets/BundlizeTarget/Stage/st_1{0}_001/Res/st_1{0}_001_D_bg_low", "ResourceId"},
      {"Assets/BundlizeTarget/UI/Bless/Atlas/icon_city_{0}", "ResourceId"},
      {"Assets/BundlizeTarget/UI/Bless/Atlas/icon_bless_{0}", "ResourceId"},
      {"Assets/BundlizeTarget/UI/Common/Atlas/icon_city_{0}", "ResourceId"}};
};

struct MasterCityBlessRecord {
  String Id;
  std::uint32_t Rank{};
  std::uint32_t TotalParameter{};  // the riders' levels and blessing items that the rank takes
  std::uint32_t Vitality{};
  std::uint32_t Attack{};
  std::uint32_t Defense{};
  std::uint32_t Intelligence{};
  std::uint32_t Speed{};
};
struct MasterCityBless : Table<MasterCityBless, &MasterCityBlessRecord::Id, &MasterCityBlessRecord::Rank> {};

struct MasterCityBlessItemRecord {
  String Id;
  String DisplayName;
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterCityBlessItem : Table<MasterCityBlessItem, &MasterCityBlessItemRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

}  // namespace velden
