// What is sold for real money, and what a purchase delivers.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterShopLabel;
struct MasterShopMoneyDistribute;

struct MasterShopMoneyItemRecord {
  String ShopId;
  String CatalogId;  // "なし": no product
  std::uint32_t SortNumber{};
  String DisplayName;
  String AndroidProductId;
  String IosProductId;
  String IosDevProductId;
  String Product;                 // a GroupId of MasterShopMoneyDistribute
  std::uint32_t ExpansionType{};  // EnumShopPurchaseExpansionType
  String ExpansionMaster;
  String Explain;
  std::uint32_t TargetType{};
  String TargetCondition;
  std::uint32_t UritaiFlag{};  // 1: featured
  std::uint32_t ResetTiming{};
  std::uint32_t AmountOfStock{};  // 0: no limit
  std::uint32_t RealMoney{};      // yen
  String ResourcePath;
  String AdEventToken;
  String MasterShopLabelId;
  std::uint32_t RecordSerialNo{};
  MasterShopMoneyDistribute& ProductTable() const { return TableOf<MasterShopMoneyDistribute>(); }
  MasterShopLabel& MasterShopLabelIdTable() const { return TableOf<MasterShopLabel>(); }
};
struct MasterShopMoneyItem
    : Table<MasterShopMoneyItem, &MasterShopMoneyItemRecord::ShopId, &MasterShopMoneyItemRecord::CatalogId> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/{0}", "ResourcePath"}};
};

struct MasterShopMoneyDistributeRecord {
  String GroupId;
  std::uint32_t SortNumber{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t ItemAmount{};
};
struct MasterShopMoneyDistribute : Table<MasterShopMoneyDistribute, &MasterShopMoneyDistributeRecord::GroupId,
                                         &MasterShopMoneyDistributeRecord::SortNumber> {};

}  // namespace velden
