#include "api/shop/shop_request.h"

#include "api/box/items.h"
#include "api/shared/refill.h"
#include "api/shared/shared.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "economy/shop/shop_info.h"
#include "economy/shop/shop_state_manager.h"
#include "frame/helpers/define.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"
#include "net/answer_check.h"

namespace velden {
namespace {

constexpr auto PurchaseOk = static_cast<std::uint32_t>(EnumShopPurchaseCheckStatus::OK);

ShopStateManager& ShopState() { return *VeldenManager::state->_shopStateManager; }

// The server's earliest and latest date mean no limit, which the client writes as 0.
struct DateLimits {
  std::uint64_t earliest = Utility::DateTimeConvertToUnixTime(Common::Define::UNIX_MIN());
  std::uint64_t latest = Utility::DateTimeConvertToUnixTime(Common::Define::UNIX_MAX());

  std::uint64_t Start(std::uint64_t date) const { return date <= earliest ? 0 : date; }
  std::uint64_t End(std::uint64_t date) const { return date >= latest ? 0 : date; }
};

Ref<ShopInfo> ShopInfoOf(const CommonShopInformation& shop, const DateLimits& limits) {
  auto info = New<ShopInfo>(ShopInfo{.ShopCategoryId = shop.ShopCategoryId,
                                     .ShopId = shop.ShopId.IsNull() ? String("") : shop.ShopId,
                                     .StartDate = limits.Start(shop.StartDate),
                                     .EndDate = limits.End(shop.EndDate)});
  for (auto& entry : shop.CatalogsArray) {
    bool hasOwnStart = info->StartDate != 0 && info->StartDate <= entry->StartDate;
    info->CatalogsArray.Add(
        New<ShopCatalog>(ShopCatalog{.CatalogId = entry->CatalogId,
                                     .ResetTiming = entry->ResetTiming,
                                     .ResetDate = limits.End(entry->ResetDate),
                                     .Stock = entry->Stock,
                                     .IsLock = entry->IsLock,
                                     .StartDate = hasOwnStart ? entry->StartDate : 0,
                                     .EndDate = limits.End(std::min(entry->EndDate, shop.EndDate))}));
  }
  return info;
}

void FinishedShopDetailRequest(const Ref<OutputShopDetail>& answer) {
  CheckWhole(answer);
  auto& details = VeldenManager::state->shopDetailList;
  details.Clear();
  DateLimits limits;
  for (auto& detail : answer->ShopDetailsArray)
    details.Add(New<ShopDetailInfo>(limits.Start(detail->StartDate), limits.End(detail->EndDate),
                                    List<String>(detail->CatalogIdsArray)));
}

void FinishedShopPlayerLevelUpListCanReceive(const Ref<OutputShopPlayerLevelUpListCanReceive>& answer) {
  CheckWhole(answer);
  ShopPlayerLevelUpListCanReceiveInfo& packs = *VeldenManager::state->shopPlayerLevelUpCanReceiveInfo;
  Refill(packs.PurchasedListArray, answer->PurchasedListArray);
  Refill(packs.CanReceiveListArray, answer->CanReceiveListArray);
}

void FinishedPurchaseItemRequest(const Ref<OutputShopPurchaseItem>& answer) {
  Log::Debug("ショップ購入成功");
  if (answer->Status == PurchaseOk) {
    CheckWhole(answer);
    ShopState().ClearLastCheckError();
    ShopState().SetResultRewardInfo(answer->RewardItems);
  } else {
    CheckThat(answer->Status != 0, "the purchase has no status");  // as a cause, 0 would read as a success
    ShopState().ClearResultRewardInfo();
    ShopState().SetLastCheckError(answer->Status, Utility::GetServerTimeNow());
  }
}

void FinishedShopPurchaseCheck(const Ref<OutputShopPurchaseCheck>& answer) {
  Log::Debug("ショップ制限チェック");
  if (answer->Status == PurchaseOk) {
    ShopState().ClearLastCheckError();
    ShopState().CurrentPrepareUuid = answer->PrepareUuid;
  } else {
    CheckThat(answer->Status != 0, "the purchase check has no status");
    ShopState().CurrentPrepareUuid = "";
    ShopState().SetLastCheckError(answer->Status, answer->PurchaseLimitResetDate);
  }
}

}  // namespace

Ref<RequestTask> ShopRequest::ShopListRequest(std::uint32_t shopCategoryId) const {
  return MakeRequest<OutputShopList>(InputShopList{shopCategoryId}, [shopCategoryId](auto answer) {
    CheckWhole(answer);
    auto& shops = VeldenManager::state->shopList;
    shops.RemoveAll([&](auto& shop) { return shopCategoryId == 0 || shop->ShopCategoryId == shopCategoryId; });
    DateLimits limits;
    for (auto& shop : answer->ShopsArray) shops.Add(ShopInfoOf(*shop, limits));
  });
}
Ref<RequestTask> ShopRequest::ShopDetailRequest(std::uint32_t shopCategoryId, const String& shopId) const {
  return MakeRequest<OutputShopDetail>(InputShopDetail{shopCategoryId, shopId}, FinishedShopDetailRequest);
}

Ref<RequestTask> ShopRequest::ShopPlayerLevelUpListCanReceive() const {
  return MakeRequest<OutputShopPlayerLevelUpListCanReceive>(InputShopPlayerLevelUpListCanReceive{},
                                                            FinishedShopPlayerLevelUpListCanReceive);
}
Ref<RequestTask> ShopRequest::ShopPlayerLevelUpDetail(std::uint32_t shopCategoryId, const String& shopId,
                                                      const String& catalogId) const {
  InputShopPlayerLevelUpDetail input{shopCategoryId, shopId, catalogId};
  return MakeRequest<OutputShopPlayerLevelUpDetail>(input, [results = _results](auto answer) {
    CheckWhole(answer);
    results->levelUpDetail = New<ShopPlayerLevelUpDetailInfo>(List<std::uint32_t>(answer->CanReceiveListArray),
                                                              List<std::uint32_t>(answer->AlreadyReceivedListArray));
  });
}
Ref<RequestTask> ShopRequest::ShopPlayerLevelUpReceiveReward(std::uint32_t shopCategoryId, const String& shopId,
                                                             const String& catalogId) const {
  InputShopPlayerLevelUpReceiveReward input{shopCategoryId, shopId, catalogId};
  return MakeRequest<OutputShopPlayerLevelUpReceiveReward>(input, [results = _results](auto answer) {
    CheckWhole(answer);
    results->rewardItems = answer->RewardItems;
  });
}

Call<OutputShopPurchaseItem> ShopRequest::Purchase(std::uint32_t shopCategoryId, const String& shopId,
                                                   const String& catalogId, std::uint32_t amount) {
  return MakeCall<OutputShopPurchaseItem>(InputShopPurchaseItem{shopCategoryId, shopId, catalogId, amount},
                                          FinishedPurchaseItemRequest);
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
  return MakeCall<OutputGemMedalExchange>(input, [](auto& answer) { CheckWhole(answer); });
}

Ref<RequestTask> ShopRequest::ShopPurchaseAgeConfirm(std::uint32_t year, std::uint32_t month) const {
  return MakeRequest<OutputShopPurchaseAgeConfirm>(InputShopPurchaseAgeConfirm{year, month}, [](auto answer) {
    CheckWhole(answer);
    Log::Debug("ショップ年齢承認完了");
  });
}
Ref<RequestTask> ShopRequest::ShopPurchaseCheck(std::uint32_t shopCategoryId, const String& shopId,
                                                const String& catalogId, const String& productId, const String& price,
                                                const String& currencyCode) const {
  return MakeRequest<OutputShopPurchaseCheck>(
      InputShopPurchaseCheck{shopCategoryId, shopId, catalogId, productId, price, currencyCode},
      FinishedShopPurchaseCheck);
}

}  // namespace velden
