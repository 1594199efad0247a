#include "economy/shop/shop_common.h"

#include <charconv>

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/shop/shop_request.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "economy/shop/parts/item_lines.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_common.h"
#include "state/economy/holding_limits.h"
#include "state/economy/item_totals.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

bool ShopCommon::HasSaleBegun(const Ref<ShopCatalogEntry>& shopCatalog) {
  return shopCatalog && (!shopCatalog->StartDate || shopCatalog->StartDate < Utility::GetServerTimeNow());
}

Ref<ShopInfo> ShopCommon::FindOpenShop(EnumShopCategory category, const String& shopId) {
  Shops shops = FindOpenShops(category, shopId);
  return shops.Count() > 0 ? shops[0] : nullptr;
}

ShopCommon::Shops ShopCommon::FindOpenShops(EnumShopCategory category, const String& shopId) {
  return AddOpenShops(Shops::Empty(), category, shopId);
}

ShopCommon::Shops ShopCommon::AddOpenShops(const Shops& list, EnumShopCategory category, const String& shopId) {
  for (auto& shop : VeldenManager::state->shops->shopList)
    if (shop->ShopCategoryId == static_cast<std::uint32_t>(category) &&
        (shopId.IsNullOrEmpty() || shop->ShopId == shopId) && TimeWindow{shop->StartDate, shop->EndDate}.IsOpen())
      list.Add(shop);
  return list;
}

ShopCommon::Shops ShopCommon::AddFirstOpenShop(const Shops& list, EnumShopCategory category, const String& shopId) {
  if (auto shop = FindOpenShop(category, shopId)) list.Add(shop);
  return list;
}

std::uint32_t ShopCommon::HeldCount(EnumItemType itemType, const String& itemId, bool countsAllOrbs) {
  const VeldenState& state = *VeldenManager::state;
  if (state.items->amountsByType.Count() == 0) return 0;
  switch (itemType) {
    case EnumItemType::ORB:
      if (itemId != ShopPrice::AnyOrbsId) return Holdings::PaidOrbs();
      return countsAllOrbs ? HeldInTotal(itemType) : Holdings::FreeOrbs();
    case EnumItemType::RIDER:
      return Owned::Rider(itemId) ? 1 : 0;
    case EnumItemType::TAVRIN_EGG:
      return GetTavrinEggAmount(itemId);
    case EnumItemType::ACCESSORY:
      return static_cast<std::uint32_t>(std::count_if(state.roster->accessoryList.data(),
                                                      state.roster->accessoryList.dataEnd(),
                                                      [&](auto& owned) { return owned->MasterAccessoryId == itemId; }));
    case EnumItemType::ZUVE_POINT:
      return HeldInTotal(itemType);
    default:
      return Holdings::GetItemAmount(itemType, itemId);
  }
}

std::uint32_t ShopCommon::GetTavrinEggAmount(const String& itemId) {
  for (auto& nest : VeldenManager::state->roster->eggList)
    for (auto& egg : nest->EggsArray)
      if (egg->MasterTavrinId == itemId) return egg->Amount;
  return 0;
}

bool ShopCommon::CanPayFor(const ShopItem& shopItem, std::uint32_t times) {
  return shopItem.PriceRows.All([times](auto& cost) {
    return cost->IsMoney() ||
           HeldCount(cost->ItemType, cost->ItemId, /*countsAllOrbs=*/true) >= std::uint64_t{times} * cost->Amount;
  });
}

std::uint32_t ShopCommon::CountPayable(const ShopItem& shopItem) {
  std::uint32_t count = UnlimitedStock;
  for (auto& cost : shopItem.PriceRows) {
    if (cost->IsMoney()) continue;
    std::uint32_t held = HeldCount(cost->ItemType, cost->ItemId, /*countsAllOrbs=*/true);
    count = std::min(count, cost->Amount ? held / cost->Amount : shopItem.PurchasesLeft);
  }
  return count;
}

std::uint32_t ShopCommon::CountFitting(const ShopContent& content) {
  bool isAccessory = content.ItemType == EnumItemType::ACCESSORY;
  std::uint32_t limit =
      isAccessory ? AccessoryCommon::GetAccessoryPouchCapacity() : HoldingLimit(content.ItemType, content.ItemId);
  if (limit == NoHoldingLimit || !content.Amount) return UnlimitedStock;
  std::uint32_t held = isAccessory ? AccessoryCommon::GetAccessoryAmount()
                                   : HeldCount(content.ItemType, content.ItemId, /*countsAllOrbs=*/false);
  return (limit - std::min(held, limit)) / content.Amount;
}

// A text without a number stays as the store wrote it.
String ShopCommon::MoneyText(const String& currencyCode, const String& priceString) {
  if (currencyCode != "JPY" || priceString.IsNullOrEmpty()) return priceString;
  String number = priceString;
  for (const char* sign : {"\\", "¥", "￥", ",", " "}) number = number.Replace(sign, "");
  std::string_view digits = number.view();
  std::int64_t yen = 0;
  bool isNumber = std::from_chars(digits.data(), digits.data() + digits.size(), yen).ec == std::errc();
  return isNumber ? Format("￥{0}", yen) : priceString;
}

String ShopCommon::RemainingTimeText(std::uint64_t endDate) {
  bool isOver = endDate != 0 && endDate <= Utility::GetServerTimeNow();
  return isOver ? "0秒" : Utility::RemainingTimeText(endDate);
}

void ShopCommon::LabelOrb(GameObject& icon, EnumItemType itemType, const String& itemId) {
  if (itemType != EnumItemType::ORB) return;
  bool isPaid = itemId != ShopPrice::AnyOrbsId;
  for (auto* thumbnail : icon.GetInChildren<ThumbnailBase>()) {
    GameObject& owner = thumbnail->gameObject();
    auto labels = owner.GetInChildren<OrbChargeLabel>();
    auto* label =
        labels.empty() ? Templates::Create<OrbChargeLabel>("UI/Parts/Prefab/OrbChargeLabel", &owner) : labels.front();
    label->Set(isPaid, isPaid ? "有償" : "無償");
    thumbnail->SetHasNoDetails(true);
  }
}

bool ShopCommon::CanReceiveLevelRewards() {
  return VeldenManager::state->shops->levelUpPacks->ReceivableListArray.Count() > 0;
}

bool ShopCommon::HasBoughtLevelUpPack() {
  return VeldenManager::state->shops->levelUpPacks->PurchasedListArray.Count() > 0;
}

}  // namespace velden
