// What a shop's screens show of one thing that it sells. Times are Unix seconds; 0: no limit.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "master/enums/shops.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonAllItem;
struct CommonBoxGemMedal;
struct ShopOffer;

struct ShopContent {  // one row of what a purchase gives
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t SortNumber{};
};

struct ShopPrice {  // one row of a price
  static constexpr auto MoneyId = "現金", AnyOrbsId = "1", PaidOrbsId = "2";

  EnumItemType ItemType{};
  String ItemId = "";
  std::uint32_t Amount{};
  bool Cash{};  // real money

  bool IsFree() const { return !Cash && Amount == 0; }
  bool IsMoney() const { return ItemType == EnumItemType{} && ItemId == MoneyId; }
  bool IsOrbs() const;
  bool IsPaidOrbs() const { return IsOrbs() && ItemId == PaidOrbsId; }
  bool IsKurel() const;
};

struct ShopItem {
  // From the servers' list.
  std::uint32_t ShopCategoryId{};  // an EnumShopCategory
  String ShopId = "";
  std::uint64_t ShopStartDate{}, ShopEndDate{};
  String CatalogId = "";
  std::uint32_t ResetTiming{};  // an EnumShopResetTiming
  std::uint64_t ResetDate{}, EndDate{};
  std::uint32_t PurchasesLeft{};
  bool IsLocked{};
  bool IsOwned{};  // the player already has all that it sells (SellsOnlyOwned)

  // From the catalog's row.
  String DisplayName = "ショップセット商品(仮)", Description = NoId;
  std::uint32_t AmountOfStock{};  // 0: no limit
  String ThumbnailId = "UI/Common/Atlas/item_orb";
  String ProductId = NoId;
  EnumShopPurchaseExpansionType ExpansionType{};
  String ExpansionMaster = NoId;  // the id of its login bonus or its level-up rewards
  bool IsPickup{};
  std::uint32_t FullPrice{};  // in zuve points, before a pass's discount
  List<Ref<ShopPrice>> PriceRows = List<Ref<ShopPrice>>::Empty();
  List<Ref<ShopContent>> Contents = List<Ref<ShopContent>>::Empty();
  bool HasDetailDescription{};
  bool IsBought{}, HasWaitingReward{};  // of a level-up pack

  // From the store.
  String CurrencyCode = "", RealMoneyPrice = "", RealMoneyDisplayPrice = "";
  bool LacksStorePrice{};  // it has no price for the item, so lists leave it out

  std::uint32_t SortNumber{};
  bool BeginsLabel{};  // the first with its label: the heading stands above it
  String LabelId = NoId, LabelDisplayName = NoId;
  std::uint32_t LabelSortNumber{};

  EnumShopCategory Category() const { return static_cast<EnumShopCategory>(ShopCategoryId); }
  bool HasExpansion() const { return IsId(ExpansionMaster); }
  bool HasLoginBonus() const { return ExpansionType == EnumShopPurchaseExpansionType::LOGIN_BONUS; }
  bool HasLevelUpRewards() const { return ExpansionType == EnumShopPurchaseExpansionType::PLAYER_LEVEL_UP; }
  // Price() is the first row of its price. An item without one can't be bought.
  bool HasPrice() const { return PriceRows.Count() > 0; }
  ShopPrice Price() const { return HasPrice() ? *PriceRows[0] : ShopPrice(); }
  bool IsFreeToTake() const { return HasPrice() && Price().IsFree() && PurchasesLeft != 0; }
  bool IsSoldOut() const { return IsOwned || (AmountOfStock && !PurchasesLeft); }

  // A copy whose contents are what a purchase or a conversion of gems has brought.
  static Ref<ShopItem> CopyWithContents(const Ref<ShopItem>& shopItem, const Array<Ref<CommonAllItem>>& itemArray);
  static Ref<ShopItem> CopyWithContents(const Ref<ShopItem>& shopItem, const Array<Ref<CommonBoxGemMedal>>& itemArray);
};

// True if it sells only riders and emblems that the player has: a second one would bring nothing, or just a few gems.
bool SellsOnlyOwned(const ShopOffer& offer);

}  // namespace velden
