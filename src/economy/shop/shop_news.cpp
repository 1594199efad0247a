#include "economy/shop/shop_news.h"

#include <map>

#include "basics/time_window.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "frame/menu/menu_doors.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using SeenShop = ShopStateData::ShopStateShopCategoryData;
using SeenItem = ShopStateData::ShopStateShopCategoryItemData;
constexpr int CategoryRecords = 12;

Ref<SeenShop> NothingSeen() { return New<SeenShop>(0u, "", List<Ref<SeenItem>>::Empty()); }

ShopStateData FreshStateData() {
  ShopStateData data{List<Ref<SeenShop>>::Empty(), List<Ref<SeenShop>>::Empty()};
  for (int i = 0; i < CategoryRecords; ++i) data.ShopCategoryDataList.Add(NothingSeen());
  return data;
}

bool AreWhole(const List<Ref<SeenShop>>& shops) {
  return !shops.IsNull() && shops.All([](auto& shop) {
    return shop && !shop->ItemDataList.IsNull() && !shop->ItemDataList.Contains(nullptr);
  });
}

bool CanHaveNews(EnumShopCategory category) {
  using enum EnumShopCategory;
  return category > NONE && category < MAX && category != TAVRIN && category != ACCESSORY_POUCH_EXPANSION;
}

bool IsLimitedTime(EnumShopCategory category) {
  using enum EnumShopCategory;
  return category == DAILY || category == WEEKLY || category == MONTHLY;
}

// Locked offers of an exchange count as new when a quest has unlocked them.
ShopItemList ItemsOnSale(EnumShopCategory category, const String& shopId) {
  auto items = ShopItemList::Empty();
  ShopCommon::FillItemList(items, category, shopId);
  if (category == EnumShopCategory::EXCHANGE) items.RemoveAll([](auto& item) { return item->IsLocked; });
  return items;
}

}  // namespace

ShopNews::ShopNews() : _stateData(FreshStateData()) {}

void ShopNews::Initialize() {
  _stateData = FreshStateData();
  auto file = LoadLocal<ShopStateData>();
  const auto& categories = file->ShopCategoryDataList;
  if (!AreWhole(categories) || !AreWhole(file->ExchangeCategoryDataList) || categories.Count() > CategoryRecords)
    return;
  _stateData.ExchangeCategoryDataList = file->ExchangeCategoryDataList;
  for (int i = 0; i < categories.Count(); ++i) _stateData.ShopCategoryDataList[i] = categories[i];
}

void ShopNews::Delete() { LocalSaveManager::Delete(ShopStateData::SAVE_DATA_NAME, LocalSaveManager::SavePath()); }

void ShopNews::NoteFirstExchanges() {
  if (_stateData.ExchangeCategoryDataList.Count() > 0) return;
  for (auto& shop : ShopCommon::FindOpenShops(EnumShopCategory::EXCHANGE, ""))
    TakeSnapshot(EnumShopCategory::EXCHANGE, shop->ShopId);
  SaveLocal(_stateData);
}

bool ShopNews::HasNews(EnumShopCategory shopCategory, const String& shopId) const {
  if (!CanHaveNews(shopCategory)) return false;
  return IsNew(shopCategory, shopId) ||
         (shopCategory == EnumShopCategory::LUXURY && IsNew(EnumShopCategory::ORB_LUXURY, shopId));
}

bool ShopNews::HasAnyNews() const {
  using enum EnumShopCategory;
  for (auto& shop : ShopCommon::FindOpenShops(EXCHANGE, ""))
    if (HasNews(EXCHANGE, shop->ShopId)) return true;
  for (EnumShopCategory category : {DAILY, WEEKLY, MONTHLY, LUXURY, ZUVE, ORB, GEM_MEDAL})
    if (HasNews(category, ShopCommon::AllShopId)) return true;
  return false;
}

bool ShopNews::HasGifts() {
  using enum EnumShopCategory;
  return std::ranges::any_of(std::array{DAILY, WEEKLY, MONTHLY, ORB_LUXURY}, [](auto category) {
    return ItemsOnSale(category, ShopCommon::AllShopId).Any([](auto& item) { return item->IsFreeToTake(); });
  });
}

void ShopNews::MarkAsSeen(EnumShopCategory shopCategory, const String& shopId) {
  if (!CanHaveNews(shopCategory)) return;
  TakeSnapshot(shopCategory, shopId);
  if (shopCategory == EnumShopCategory::LUXURY) TakeSnapshot(EnumShopCategory::ORB_LUXURY, shopId);
  SaveLocal(_stateData);
}

Ref<SeenShop> ShopNews::FindSnapshot(EnumShopCategory category, const String& shopId) const {
  auto number = static_cast<std::uint32_t>(category);
  if (category != EnumShopCategory::EXCHANGE) return _stateData.ShopCategoryDataList[number - 1];
  auto* found = _stateData.ExchangeCategoryDataList.Find(
      [&](auto& shop) { return shop->ShopCategoryId == number && shop->ShopId == shopId; });
  return found ? *found : nullptr;
}

// Shops other than exchanges always exist. Until the player has looked at one, only its gifts count as new.
bool ShopNews::IsNew(EnumShopCategory category, const String& shopId) const {
  Ref<SeenShop> seen = FindSnapshot(category, shopId);
  ShopItemList items = ItemsOnSale(category, shopId);
  bool hasGifts = IsLimitedTime(category) || category == EnumShopCategory::ORB_LUXURY;
  if (hasGifts && items.Any([](auto& item) { return item->IsFreeToTake(); })) return true;
  if (!seen) return _stateData.ExchangeCategoryDataList.Count() > 0 && items.Count() > 0;
  if (!seen->SaveTime) return false;

  std::map<std::pair<std::string_view, std::string_view>, std::uint32_t> seenStock;
  for (auto& row : seen->ItemDataList)
    seenStock.emplace(std::pair(row->CatalogId.view(), row->ShopId.view()), row->PurchasesLeft);
  return items.Any([&](auto& item) {
    auto found = seenStock.find({item->CatalogId.view(), item->ShopId.view()});
    return found == seenStock.end() || found->second < item->PurchasesLeft ||
           (IsLimitedTime(category) && !TimeWindow{item->ShopStartDate, item->ShopEndDate}.Contains(seen->SaveTime));
  });
}

void ShopNews::TakeSnapshot(EnumShopCategory category, const String& shopId) {
  Ref<SeenShop> seen = FindSnapshot(category, shopId);
  if (!seen) {
    seen = NothingSeen();
    _stateData.ExchangeCategoryDataList.Add(seen);
  }
  *seen = {static_cast<std::uint32_t>(category), shopId, List<Ref<SeenItem>>::Empty(), Utility::GetServerTimeNow()};
  for (auto& item : ItemsOnSale(category, shopId))
    seen->ItemDataList.Add(New<SeenItem>(item->ShopId, item->CatalogId, item->PurchasesLeft));
}

const DoorWay shopGifts(HasShopGifts, [] { return ShopNews::HasGifts(); });
const DoorWay levelUpPacks(CanReceiveLevelUpPacks, [] { return ShopCommon::CanReceiveLevelRewards(); });

}  // namespace velden
