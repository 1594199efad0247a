#include "api/shop/shop_request.h"

#include "api/box/items.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "basics/define.h"
#include "basics/utility.h"
#include "master/enums/items.h"
#include "net/answer_check.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr auto PurchaseOk = static_cast<std::uint32_t>(EnumShopPurchaseCheckStatus::OK);

// The server's earliest and latest date mean no limit, which the client writes as 0.
struct DateLimits {
  std::uint64_t earliest = Utility::ToUnixTime(Common::Define::NoStart());
  std::uint64_t latest = Utility::ToUnixTime(Common::Define::NoEnd());

  std::uint64_t Start(std::uint64_t date) const { return date <= earliest ? 0 : date; }
  std::uint64_t End(std::uint64_t date) const { return date >= latest ? 0 : date; }
};

Ref<ShopInfo> ShopInfoOf(const CommonShop& shop, const DateLimits& limits) {
  auto info = New<ShopInfo>(ShopInfo{.ShopCategoryId = shop.ShopCategoryId,
                                     .ShopId = shop.ShopId.IsNull() ? String("") : shop.ShopId,
                                     .StartDate = limits.Start(shop.StartDate),
                                     .EndDate = limits.End(shop.EndDate)});
  for (auto& entry : shop.CatalogsArray) {
    bool hasOwnStart = info->StartDate != 0 && info->StartDate <= entry->StartDate;
    info->CatalogsArray.Add(
        New<ShopCatalogEntry>(ShopCatalogEntry{.CatalogId = entry->CatalogId,
                                               .ResetTiming = entry->ResetTiming,
                                               .ResetDate = limits.End(entry->ResetDate),
                                               .Stock = entry->Stock,
                                               .IsLocked = entry->IsLocked,
                                               .StartDate = hasOwnStart ? entry->StartDate : 0,
                                               .EndDate = limits.End(std::min(entry->EndDate, shop.EndDate))}));
  }
  return info;
}

void ApplyShopDetails(const Ref<OutputShopDetail>& answer) {
  CheckWhole(answer);
  auto& details = VeldenManager::state->shops->shopDetailList;
  details.Clear();
  DateLimits limits;
  for (auto& detail : answer->ShopDetailsArray)
    details.Add(New<ShopDetailInfo>(limits.Start(detail->StartDate), limits.End(detail->EndDate),
                                    List<String>(detail->CatalogIdsArray)));
}

void ApplyLevelUpPacks(const Ref<OutputShopPlayerLevelUpListCanReceive>& answer) {
  CheckWhole(answer);
  LevelUpPacks& packs = *VeldenManager::state->shops->levelUpPacks;
  Refill(packs.PurchasedListArray, answer->PurchasedListArray);
  Refill(packs.ReceivableListArray, answer->ReceivableListArray);
}

// The answer to a refused purchase has nothing but its status.
template <class Output>
void CheckGoods(const Ref<Output>& answer) {
  if (answer && answer->Status != PurchaseOk)
    CheckThat(answer->Status != 0, "the purchase has no status");
  else
    CheckWhole(answer);
}

}  // namespace

Ref<AnyCall> ShopRequest::Shops(std::uint32_t shopCategoryId) {
  return MakeAnyCall<OutputShopList>(InputShopList{shopCategoryId}, [shopCategoryId](auto answer) {
    CheckWhole(answer);
    auto& shops = VeldenManager::state->shops->shopList;
    shops.RemoveAll([&](auto& shop) { return shopCategoryId == 0 || shop->ShopCategoryId == shopCategoryId; });
    DateLimits limits;
    for (auto& shop : answer->ShopsArray) shops.Add(ShopInfoOf(*shop, limits));
    VeldenManager::state->onBelongings.Invoke();  // badges show what the player can still buy
  });
}
Ref<AnyCall> ShopRequest::Detail(std::uint32_t shopCategoryId, const String& shopId) {
  return MakeAnyCall<OutputShopDetail>(InputShopDetail{shopCategoryId, shopId}, ApplyShopDetails);
}
Ref<AnyCall> ShopRequest::LevelUpPacks() {
  return MakeAnyCall<OutputShopPlayerLevelUpListCanReceive>(InputShopPlayerLevelUpListCanReceive{}, ApplyLevelUpPacks);
}

Call<OutputShopPlayerLevelUpDetail> ShopRequest::LevelsOfPack(std::uint32_t shopCategoryId, const String& shopId,
                                                              const String& catalogId) {
  return MakeCall<OutputShopPlayerLevelUpDetail>(InputShopPlayerLevelUpDetail{shopCategoryId, shopId, catalogId});
}
Call<OutputShopPlayerLevelUpReceiveReward> ShopRequest::ReceiveLevelRewards(std::uint32_t shopCategoryId,
                                                                            const String& shopId,
                                                                            const String& catalogId) {
  return MakeCall<OutputShopPlayerLevelUpReceiveReward>(
      InputShopPlayerLevelUpReceiveReward{shopCategoryId, shopId, catalogId});
}

Call<OutputShopPurchaseItem> ShopRequest::Purchase(std::uint32_t shopCategoryId, const String& shopId,
                                                   const String& catalogId, std::uint32_t amount) {
  return MakeCall<OutputShopPurchaseItem>(InputShopPurchaseItem{shopCategoryId, shopId, catalogId, amount},
                                          CheckGoods<OutputShopPurchaseItem>);
}

Call<OutputGemMedalExchange> ShopRequest::ExchangeGems(EnumItemType itemType, const String& itemId,
                                                       std::uint32_t amount) {
  InputGemMedalExchange input{Array<Ref<CommonBoxRiderGem>>::Empty(), Array<Ref<CommonBoxTavrinGem>>::Empty(),
                              Array<Ref<CommonBoxTavrinTrueGem>>::Empty(), Array<Ref<CommonBoxRiderTrueGem>>::Empty(),
                              Array<Ref<CommonBoxRiderScale>>::Empty()};
  if (itemType == EnumItemType::RIDER_GEM)
    input.UseRiderGemArray = {New<CommonBoxRiderGem>(itemId, amount)};
  else if (itemType == EnumItemType::TAVRIN_GEM)
    input.UseTavrinGemArray = {New<CommonBoxTavrinGem>(itemId, amount)};
  return MakeCall<OutputGemMedalExchange>(input);
}

Ref<AnyCall> ShopRequest::ConfirmAge(std::uint32_t year, std::uint32_t month) {
  return MakeAnyCall<OutputShopPurchaseAgeConfirm>(InputShopPurchaseAgeConfirm{year, month});
}
Call<OutputShopPurchaseCheck> ShopRequest::AskForPurchase(std::uint32_t shopCategoryId, const String& shopId,
                                                          const String& catalogId, const String& productId,
                                                          const String& price, const String& currencyCode) {
  return MakeCall<OutputShopPurchaseCheck>(
      InputShopPurchaseCheck{shopCategoryId, shopId, catalogId, productId, price, currencyCode},
      CheckGoods<OutputShopPurchaseCheck>);
}

}  // namespace velden
