// Shops that take items, points, medals or orbs.
#pragma once
#include "master/shop/shop_rows.h"

namespace velden {

struct MasterShopExchangeOrbLuxuryDistribute;
struct MasterShopLabel;

VELDEN_SHOP(MasterShopExchangeItem, ExchangeShopItemRecord, MasterShopExchangeItem)
VELDEN_SHOP(MasterShopExchangeZuve, ExchangeShopItemRecord, MasterShopExchangeZuve)
VELDEN_SHOP(MasterShopExchangeGemMedal, ExchangeShopItemRecord, MasterShopExchangeGemMedal)
VELDEN_SHOP(MasterShopExchangeAccessoryPouchExpansion, ExchangeShopItemRecord,
            MasterShopExchangeAccessoryPouchExpansion)

struct MasterShopExchangeOrbLuxuryRecord {
  String ShopId;
  String CatalogId;
  std::uint32_t SortNumber{};
  String DisplayName;
  VELDEN_LINK(ItemDistributeGroup, MasterShopExchangeOrbLuxuryDistribute)
  std::uint32_t ExpansionType{};  // EnumShopPurchaseExpansionType, which tells whose id the next one is
  String ExpansionMaster;         // "なし": nothing but the items
  String Explain;
  std::uint32_t TargetType{};
  String TargetCondition;
  std::uint32_t IsRecommended{};  // 1: recommended
  std::uint32_t ResetTiming{};
  std::uint32_t AmountOfStock{};  // 0: no limit
  std::uint32_t OrbAmount{};      // paid orbs
  String ResourcePath;
  VELDEN_LINK(MasterShopLabelId, MasterShopLabel)
  std::uint32_t RecordSerialNo{};
};
struct MasterShopExchangeOrbLuxury : ShopCatalogTable<MasterShopExchangeOrbLuxury, MasterShopExchangeOrbLuxuryRecord> {
};
using MasterShopExchangeOrbLuxuryDistributeRecord = ShopItemGroupRecord;
struct MasterShopExchangeOrbLuxuryDistribute : ShopItemGroup<MasterShopExchangeOrbLuxuryDistribute> {};

}  // namespace velden
