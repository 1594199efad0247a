// What is sold for money, and packs that bring rewards as the player's level rises.
#pragma once
#include "master/shop/shop_rows.h"

namespace velden {

struct MasterShopLabel;
struct MasterShopMoneyDistribute;
struct MasterShopMoneyPlayerLevelItemSet;
struct MasterShopMoneyPlayerLevelReward;

struct MasterShopMoneyItemRecord {
  String ShopId;
  String CatalogId;  // "なし": no product
  std::uint32_t SortNumber{};
  String DisplayName;
  String AndroidProductId;
  String IosProductId;
  String IosDevProductId;
  VELDEN_LINK(Product, MasterShopMoneyDistribute)
  std::uint32_t ExpansionType{};  // EnumShopPurchaseExpansionType, which tells whose id the next one is
  String ExpansionMaster;         // "なし": nothing but the items
  String Explain;
  std::uint32_t TargetType{};
  String TargetCondition;
  std::uint32_t IsRecommended{};  // 1: recommended
  std::uint32_t ResetTiming{};
  std::uint32_t AmountOfStock{};  // 0: no limit
  std::uint32_t RealMoney{};      // yen
  String ResourcePath;
  String AdEventToken;
  VELDEN_LINK(MasterShopLabelId, MasterShopLabel)
  std::uint32_t RecordSerialNo{};
};
struct MasterShopMoneyItem : ShopCatalogTable<MasterShopMoneyItem, MasterShopMoneyItemRecord> {};
using MasterShopMoneyDistributeRecord = ShopItemGroupRecord;
struct MasterShopMoneyDistribute : ShopItemGroup<MasterShopMoneyDistribute> {};

struct MasterShopMoneyPlayerLevelGroupRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(RewardId, MasterShopMoneyPlayerLevelReward)
  std::uint32_t RecordSerialNo{};
};
struct MasterShopMoneyPlayerLevelGroup
    : Table<MasterShopMoneyPlayerLevelGroup, &MasterShopMoneyPlayerLevelGroupRecord::Id> {};

struct MasterShopMoneyPlayerLevelRewardRecord {
  String Id;
  std::uint32_t Level{};
  VELDEN_LINK(ItemSetId, MasterShopMoneyPlayerLevelItemSet)
};
struct MasterShopMoneyPlayerLevelReward
    : Table<MasterShopMoneyPlayerLevelReward, &MasterShopMoneyPlayerLevelRewardRecord::Id,
            &MasterShopMoneyPlayerLevelRewardRecord::Level> {};

using MasterShopMoneyPlayerLevelItemSetRecord = ShopItemGroupRecord;  // here SortNumber does order the items
struct MasterShopMoneyPlayerLevelItemSet : ShopItemGroup<MasterShopMoneyPlayerLevelItemSet> {};

}  // namespace velden
