// What characters and accessories are built up with.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterItemCategory;

struct MasterItemBuildupAddRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemBuildupAdd : IconTable<MasterItemBuildupAdd, &MasterItemBuildupAddRecord::Id> {};

struct MasterItemAccessoryLevelUpRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  std::uint32_t Rarity{};
  std::uint32_t Exp{};
  std::uint32_t SalePrice{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemAccessoryLevelUp : IconTable<MasterItemAccessoryLevelUp, &MasterItemAccessoryLevelUpRecord::Id> {};

struct MasterItemAccessoryPassiveChangeRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  std::uint32_t Rarity{};
  std::uint32_t SalePrice{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemAccessoryPassiveChange
    : IconTable<MasterItemAccessoryPassiveChange, &MasterItemAccessoryPassiveChangeRecord::Id> {};

struct MasterItemAccessoryPouchExpansionRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t ExpandAmount{};
  std::uint32_t SortNumber{};
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
};
struct MasterItemAccessoryPouchExpansion
    : IconTable<MasterItemAccessoryPouchExpansion, &MasterItemAccessoryPouchExpansionRecord::Id> {};

}  // namespace velden
