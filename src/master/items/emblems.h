// Emblems, and items of no other kind.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterItemCategory;
struct MasterItemRarity;

struct MasterItemEmblemRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t EmblemRarity{};
  String EmblemResourcePath;
  std::uint32_t MasterItemRarityId{};
  String Description;
  std::uint32_t RecordSerialNo{};
  MasterItemRarity& MasterItemRarityIdTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemEmblem : Table<MasterItemEmblem, &MasterItemEmblemRecord::Id> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/{0}", "EmblemResourcePath"}};
};

struct MasterItemMiscRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t MasterItemRarityId{};
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t IsObservationReward{};
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
  MasterItemRarity& MasterItemRarityIdTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemMisc : IconTable<MasterItemMisc, &MasterItemMiscRecord::Id> {};

struct MasterItemSubjugationRequestRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t MasterItemRarityId{};
  std::uint32_t SortNo{};
  String CounterSuffix;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t IsObservationReward{};
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
  MasterItemRarity& MasterItemRarityIdTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemSubjugationRequest : IconTable<MasterItemSubjugationRequest, &MasterItemSubjugationRequestRecord::Id> {
};

}  // namespace velden
