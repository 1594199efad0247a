// Memory stones and the stories that they tell.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterItemCategory;
struct MasterItemMemoryStoneStory;
struct MasterItemRarity;

VELDEN_ENUM(EnumItemMemoryStoneRarity, NONE, N, R, SR, MAX)

struct MasterItemMemoryStoneRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNo{};
  std::uint32_t Rarity{};  // EnumItemMemoryStoneRarity
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  String IllustPath;
  VELDEN_LINK(MasterMemoryStoneStoryId, MasterItemMemoryStoneStory)
  std::uint32_t DictionaryStartDate{};  // Unix seconds
  std::uint32_t RecordSerialNo{};
  MasterItemRarity& RarityTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemMemoryStone : Table<MasterItemMemoryStone, &MasterItemMemoryStoneRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"},
                                           {"Assets/BundlizeTarget/{0}", "IllustPath"}};
};

struct MasterItemMemoryStoneStoryRecord {
  String Id;
  String StoryString;
};
struct MasterItemMemoryStoneStory : Table<MasterItemMemoryStoneStory, &MasterItemMemoryStoneStoryRecord::Id> {};

}  // namespace velden
