// How the item box sorts what it holds.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterItemCategoryRecord {
  String Id;
  String Page;
  std::uint32_t SortNo{};
};
struct MasterItemCategory : Table<MasterItemCategory, &MasterItemCategoryRecord::Id> {};

struct MasterItemRarityRecord {
  std::uint32_t Id{};
  String DisplayName;
};
struct MasterItemRarity : Table<MasterItemRarity, &MasterItemRarityRecord::Id> {};

struct MasterItemFakeRecord {
  String Id;
  String DisplayName;
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemFake : IconTable<MasterItemFake, &MasterItemFakeRecord::Id> {};

}  // namespace velden
