// What characters and accessories are built up with.
#pragma once
#include "master/items/icon_table.h"
#include "master/items/item_record.h"

namespace velden {

using MasterItemBuildupAddRecord = ItemRecord;
struct MasterItemBuildupAdd : IconTable<MasterItemBuildupAdd, &MasterItemBuildupAddRecord::Id> {};

struct MasterItemAccessoryLevelUpRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  std::uint32_t Rarity{};
  std::uint32_t Exp{};
  std::uint32_t SalePrice{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemAccessoryLevelUp : IconTable<MasterItemAccessoryLevelUp, &MasterItemAccessoryLevelUpRecord::Id> {};

struct MasterItemAccessoryPassiveChangeRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  std::uint32_t Rarity{};
  std::uint32_t SalePrice{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemAccessoryPassiveChange
    : IconTable<MasterItemAccessoryPassiveChange, &MasterItemAccessoryPassiveChangeRecord::Id> {};

struct MasterItemAccessoryPouchExpansionRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t ExpandAmount{};
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemAccessoryPouchExpansion
    : IconTable<MasterItemAccessoryPouchExpansion, &MasterItemAccessoryPouchExpansionRecord::Id> {};

}  // namespace velden
