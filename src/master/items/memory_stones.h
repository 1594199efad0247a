// Memory stones and the stories that they tell.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterItemCategory;
struct MasterItemMemoryStoneStory;
struct MasterItemRarity;

struct MasterItemMemoryStoneRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNo{};
  std::uint32_t Rarity{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  String IllustPath;
  String MasterMemoryStoneStoryId;
  std::uint32_t DictionaryStartDate{};  // Unix seconds
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
  MasterItemRarity& RarityTable() const { return TableOf<MasterItemRarity>(); }
  MasterItemMemoryStoneStory& MasterMemoryStoneStoryIdTable() const { return TableOf<MasterItemMemoryStoneStory>(); }
};
struct MasterItemMemoryStone : Table<MasterItemMemoryStone, &MasterItemMemoryStoneRecord::Id> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"},
                                           {"Assets/BundlizeTarget/{0}", "IllustPath"}};
};

struct MasterItemMemoryStoneStoryRecord {
  String Id;
  String StoryString;
};
struct MasterItemMemoryStoneStory : Table<MasterItemMemoryStoneStory, &MasterItemMemoryStoneStoryRecord::Id> {};

}  // namespace velden
