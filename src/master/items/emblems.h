// Emblems, and items of no other kind.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"
#include "master/items/icon_table.h"
#include "master/link.h"

namespace velden {

struct MasterItemCategory;
struct MasterItemRarity;

// Their grades. Only a UNIQUE one has a picture of its own.
VELDEN_ENUM(EnumItemEmblemRarity, NONE, UNIQUE, BRONZE, COPPER, SILVER, GOLD, MAX)
VELDEN_TEXTS(EnumItemEmblemRarity, {UNIQUE, "ユニーク"}, {BRONZE, "青銅"}, {COPPER, "銅"}, {SILVER, "銀"}, {GOLD, "金"})

struct MasterItemEmblemRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t EmblemRarity{};  // EnumItemEmblemRarity
  String EmblemResourcePath;
  std::uint32_t MasterItemRarityId{};
  String Description;
  std::uint32_t RecordSerialNo{};
  MasterItemRarity& MasterItemRarityIdTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemEmblem : Table<MasterItemEmblem, &MasterItemEmblemRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "EmblemResourcePath"}};
};

struct MasterItemMiscRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t MasterItemRarityId{};
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t IsObservationReward{};
  std::uint32_t RecordSerialNo{};
  MasterItemRarity& MasterItemRarityIdTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemMisc : IconTable<MasterItemMisc, &MasterItemMiscRecord::Id> {};

using MasterItemSubjugationRequestRecord = MasterItemMiscRecord;
struct MasterItemSubjugationRequest : IconTable<MasterItemSubjugationRequest, &MasterItemSubjugationRequestRecord::Id> {
};

}  // namespace velden
