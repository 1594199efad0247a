// What the player pays with.
#pragma once
#include "master/items/icon_table.h"

namespace velden {

struct MasterItemCategory;
struct MasterItemRarity;

struct MasterItemCurrencyRecord {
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
struct MasterItemCurrency : IconTable<MasterItemCurrency, &MasterItemCurrencyRecord::Id> {};

struct MasterItemOrbRecord {
  std::uint32_t OsType{};
  std::uint32_t PayType{};  // EnumOrbType
  String DisplayName;
  String Description;
  String ThumbnailId;
  std::uint32_t MaxAmount{};
  std::uint32_t RecordSerialNo{};
};
struct MasterItemOrb : Table<MasterItemOrb, &MasterItemOrbRecord::OsType, &MasterItemOrbRecord::PayType> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

struct MasterItemZuvePointRecord {
  String Id;
  String DisplayName;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemZuvePoint : IconTable<MasterItemZuvePoint, &MasterItemZuvePointRecord::Id> {};

struct MasterItemGemMedalRecord {
  String Id;
  String DisplayName;
  String MasterItemCategoryId;
  std::uint32_t Type{};
  String CounterSuffix;
  std::uint32_t SortNumber{};
  std::uint32_t Rarity{};
  String Description;
  String ThumbnailId;
  std::uint32_t MaxAmount{};
  std::uint32_t RecordSerialNo{};
  MasterItemCategory& MasterItemCategoryIdTable() const { return TableOf<MasterItemCategory>(); }
  MasterItemRarity& RarityTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemGemMedal : IconTable<MasterItemGemMedal, &MasterItemGemMedalRecord::Id> {};

}  // namespace velden
