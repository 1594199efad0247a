// Builds all shop lists from the servers' entries, the category's tables and the store's prices.
#include <unordered_map>

#include "api/shop/shop.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "engine/platform/platform.h"
#include "master/enums/items.h"
#include "master/shop/money_shops.h"
#include "master/shop/shop_offers.h"
#include "master/shop/shops.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "state/economy/special_pass_common.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

using PriceKind = ShopCategoryTables::Price;

void SetLabel(ShopItem& item, const String& labelId) {
  auto label = MasterShopLabel::Instance().Get(labelId);
  if (!label) return;
  item.LabelId = label->Id;
  item.LabelDisplayName = label->DisplayName;
  item.LabelSortNumber = label->SortNumber;
}

void SetLevelUpMarks(ShopItem& item) {
  auto isThisPack = [&](auto& pack) {
    return pack->ShopCategory == item.ShopCategoryId && pack->ShopId == item.ShopId &&
           pack->CatalogId == item.CatalogId;
  };
  const LevelUpPacks& packs = *VeldenManager::state->shops->levelUpPacks;
  item.IsBought = item.HasLevelUpRewards() && packs.PurchasedListArray.Any(isThisPack);
  item.HasWaitingReward = item.IsBought && packs.ReceivableListArray.Any(isThisPack);
}

// A level-up pack that the player has bought stays listed for its rewards, even if the store no longer sells it.
void SetMoneyPrice(ShopItem& item, const ShopOffer& offer) {
  item.ProductId = offer.ProductId;
  item.CurrencyCode = "JPY";
  auto price = New<ShopPrice>(EnumItemType::NONE, ShopPrice::MoneyId, offer.RealMoney, /*Cash=*/true);
  item.PriceRows.Add(price);
  if (item.IsBought) {
    item.RealMoneyPrice = item.RealMoneyDisplayPrice = ToText(offer.RealMoney);
  } else if (const StoreProduct* product = Platform::Current().store.Find(item.ProductId)) {
    price->Amount = static_cast<std::uint32_t>(product->price);
    item.CurrencyCode = product->currencyCode;
    item.RealMoneyPrice = ToText(product->price);
    item.RealMoneyDisplayPrice = product->priceText;
  } else {
    Log::Debug(Format("invalid shop item productInfo={0}", item.ProductId));
    item.LacksStorePrice = true;
  }
}

void SetPrice(ShopItem& item, const ShopOffer& offer, PriceKind kind) {
  if (kind == PriceKind::MONEY) SetMoneyPrice(item, offer);
  if (kind == PriceKind::PAID_ORBS) {
    item.PriceRows.Add(New<ShopPrice>(EnumItemType::ORB, ShopPrice::PaidOrbsId, offer.OrbAmount));
    if (item.HasExpansion()) item.ResetTiming = 0;
  }
  for (auto& cost : offer.costs) {
    std::uint32_t amount = cost.ItemAmount;
    if (kind == PriceKind::ZUVE_POINTS) amount = SpecialPassCommon::DiscountedPrice(item.FullPrice = amount);
    item.PriceRows.Add(New<ShopPrice>(static_cast<EnumItemType>(cost.ItemType), cost.ItemId, amount));
  }
}

void SetShopItemName(ShopItem& item) {
  if (item.Contents.Count() == 1)
    item.DisplayName = ResourceCommon::GetItemName(item.Contents[0]->ItemType, item.Contents[0]->ItemId);
}

void SetShopItem(ShopItem& item, const ShopOffer& offer, const ShopCategoryTables& tables) {
  item.ThumbnailId = offer.ResourcePath;
  item.DisplayName = offer.DisplayName;
  item.Description = offer.Explain;
  item.AmountOfStock = offer.AmountOfStock;
  item.IsPickup = offer.IsRecommended == 1;
  item.SortNumber = offer.SortNumber;
  for (auto& row : offer.contents)
    item.Contents.Add(New<ShopContent>(static_cast<EnumItemType>(row.ItemType), row.ItemId, row.ItemAmount));
  if (tables.SellsPacks()) {
    item.ExpansionType = offer.ExpansionType;
    item.ExpansionMaster = offer.ExpansionMaster;
    item.HasDetailDescription = item.HasExpansion();
  } else {
    SetShopItemName(item);
  }
  if (tables.hasLabels) {
    SetLabel(item, offer.MasterShopLabelId);
    SetLevelUpMarks(item);
  }
  SetPrice(item, offer, tables.price);
}

// An entry without a row keeps the values of a new item.
void AddItemsOfShop(const ShopItemList& items, const ShopInfo& shop) {
  auto* tables = ShopCategoryTables::Of(static_cast<EnumShopCategory>(shop.ShopCategoryId));
  std::vector<ShopOffer> offers;
  if (tables && shop.CatalogsArray.Count() > 0) offers = tables->OffersOf(shop.ShopId);
  std::unordered_map<std::string_view, const ShopOffer*> offerById(offers.size());
  for (const ShopOffer& offer : offers) offerById.emplace(offer.CatalogId.view(), &offer);

  const ShopItem blank{.ShopCategoryId = shop.ShopCategoryId,
                       .ShopId = shop.ShopId,
                       .ShopStartDate = shop.StartDate,
                       .ShopEndDate = shop.EndDate};
  for (auto& entry : shop.CatalogsArray) {
    if (!ShopCommon::HasSaleBegun(entry)) continue;
    auto item = New<ShopItem>(blank);
    item->PriceRows = List<Ref<ShopPrice>>::Empty();
    item->Contents = List<Ref<ShopContent>>::Empty();
    item->CatalogId = entry->CatalogId;
    item->ResetTiming = entry->ResetTiming;
    item->ResetDate = entry->ResetDate;
    item->EndDate = entry->EndDate;
    item->IsLocked = entry->IsLocked;
    if (auto found = offerById.find(entry->CatalogId.view()); found != offerById.end()) {
      SetShopItem(*item, *found->second, *tables);
      item->IsOwned = SellsOnlyOwned(*found->second);
    }
    item->PurchasesLeft = item->AmountOfStock ? entry->Stock : ShopCommon::UnlimitedStock;
    if (item->IsOwned) item->PurchasesLeft = item->ResetTiming = item->ResetDate = 0;  // perhaps only since the fetch
    items.Add(item);
  }
}

void DropInvalidItems(const ShopItemList& items) {
  for (auto& item : items) {
    if (!item->LacksStorePrice) continue;
    Log::Warning(Format("invalid shop item ShopCategoryId={0}", item->ShopCategoryId));
    Log::Warning(Format("invalid shop item ShopId        ={0}", item->ShopId));
    Log::Warning(Format("invalid shop item CatalogId     ={0}", item->CatalogId));
  }
  items.RemoveAll([](auto& item) { return item->LacksStorePrice; });
}

bool StandsLast(const ShopItem& item) { return item.IsSoldOut() && !item.HasLoginBonus(); }

// Waiting rewards come first, sold-out offers last.
void PutReceivableFirst(const ShopItemList& items, bool onlyReceivable) {
  if (onlyReceivable) items.RemoveAll([](auto& item) { return !item->HasWaitingReward; });
  auto orderOf = [](const ShopItem& item) {
    return std::pair(item.HasWaitingReward ? 0 : StandsLast(item) ? 2 : 1, item.SortNumber);
  };
  items.Sort([&](auto& a, auto& b) { return orderOf(*a) < orderOf(*b); });
}

// Sorted by label, with sold-out offers last within each. Items whose label has no row come at the end.
void SortByLabel(const ShopItemList& items) {
  auto labels = MasterShopLabel::Instance().AllWhere([](auto&) { return true; });
  labels.Sort([](auto& a, auto& b) { return a->SortNumber < b->SortNumber; });
  auto orderOf = [&](const ShopItem& item) {
    int label = labels.FindIndex([&](auto& row) { return row->Id == item.LabelId; });
    return std::tuple(label < 0 ? labels.Count() : label, StandsLast(item), item.SortNumber);
  };
  items.Sort([&](auto& a, auto& b) { return orderOf(*a) < orderOf(*b); });

  for (int i = 0; i < items.Count(); ++i) {
    ShopItem& item = *items[i];
    bool isFirst = i == 0 || items[i - 1]->LabelId != item.LabelId;
    item.BeginsLabel = isFirst && IsId(item.LabelId);
    if (isFirst && !item.BeginsLabel) Log::Debug("an item without a label stands first");
  }
}

}  // namespace

void ShopCommon::FillItemList(const ShopItemList& itemList, EnumShopCategory category, const String& shopId,
                              const ShopItemList& alsoListed, bool onlyReceivable) {
  itemList.Clear();
  for (auto& shop : FindOpenShops(category, ""))
    if (shopId == AllShopId || shop->ShopId == shopId) AddItemsOfShop(itemList, *shop);
  if (!alsoListed.IsNull()) itemList.AddRange(alsoListed);
  DropInvalidItems(itemList);
  if (category == EnumShopCategory::LUXURY && !onlyReceivable)
    SortByLabel(itemList);
  else
    PutReceivableFirst(itemList, onlyReceivable);
}

bool ShopCommon::IsListOutdated(const ShopItemList& itemList, EnumShopCategory shopCategoryId) {
  auto hasPassed = [now = Utility::GetServerTimeNow()](std::uint64_t date) { return date != 0 && date <= now; };
  bool isAnyLeft = false, hasAnyChanged = false;
  for (auto& item : itemList) {
    if (shopCategoryId != EnumShopCategory::NONE && item->Category() != shopCategoryId) continue;
    isAnyLeft = true;
    hasAnyChanged |= item->AmountOfStock && (hasPassed(item->ResetDate) || hasPassed(item->EndDate));
  }
  return !isAnyLeft || hasAnyChanged;
}

void ShopCommon::RequestProductPrices() {
  std::vector<Store::Listing> listings;
  for (auto& row : MasterShopMoneyItem::Instance().Records())
    if (IsId(row.CatalogId)) listings.push_back({row.AndroidProductId, row.RealMoney});
  Platform::Current().store.RequestProducts(std::move(listings));
}

bool ShopCommon::ArePricesReady() { return Platform::Current().store.isReady; }

}  // namespace velden
