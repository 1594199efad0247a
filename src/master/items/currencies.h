// What the player pays with.
#pragma once
#include "engine/values/enums.h"
#include "master/items/icon_table.h"
#include "master/items/item_record.h"

namespace velden {

struct MasterItemRarity;

using MasterItemCurrencyRecord = ItemRecord;
struct MasterItemCurrency : IconTable<MasterItemCurrency, &MasterItemCurrencyRecord::Id> {};

struct MasterItemOrbRecord {
  std::uint32_t OsType{};   // EnumOsType
  std::uint32_t PayType{};  // EnumOrbType
  String DisplayName;
  String Description;
  String ThumbnailId;
  std::uint32_t MaxAmount{};
  std::uint32_t RecordSerialNo{};
};
struct MasterItemOrb : Table<MasterItemOrb, &MasterItemOrbRecord::OsType, &MasterItemOrbRecord::PayType> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

struct MasterItemZuvePointRecord {
  String Id;
  String DisplayName;
  std::uint32_t MaxAmount{};
  String Description;
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
};
struct MasterItemZuvePoint : IconTable<MasterItemZuvePoint, &MasterItemZuvePointRecord::Id> {
  static constexpr auto Ordinary = "通常";  // points that never expire; limited ones look the same and have other ids
};

VELDEN_ENUM(EnumItemGemMedalType, NONE, TAVRIN, RIDER, MAX)

struct MasterItemGemMedalRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(MasterItemCategoryId, MasterItemCategory)
  std::uint32_t Type{};  // EnumItemGemMedalType
  String CounterSuffix;
  std::uint32_t SortNumber{};
  std::uint32_t Rarity{};
  String Description;
  String ThumbnailId;
  std::uint32_t MaxAmount{};
  std::uint32_t RecordSerialNo{};
  MasterItemRarity& RarityTable() const { return TableOf<MasterItemRarity>(); }
};
struct MasterItemGemMedal : IconTable<MasterItemGemMedal, &MasterItemGemMedalRecord::Id> {};

}  // namespace velden
