#include "economy/shop/shop_money_purchase.h"

#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/shop/shop_request.h"
#include "economy/shop/shop_age_modals.h"
#include "economy/shop/shop_common.h"
#include "engine/platform/platform.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "net/web_request_manager.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/shop_records.h"

namespace velden {

VELDEN_COMPONENT(ShopMoneyPurchase, "ShopPurchaseMoneyController")

bool ShopMoneyPurchase::IsAgeKnown() { return LoadLocal<ShopPurchaseAgeConfirmData>()->Year != 0; }

TaskOf<bool> ShopMoneyPurchase::AskAge() {
  if (IsAgeKnown()) co_return true;
  SubScreen<ShopAgeSettingModal> question(ShopAgeSettingModal::PREFAB);
  question->Open("年齢確認");
  BirthMonth born = co_await question.Result();
  if (!born.year) co_return false;
  SaveLocal(ShopPurchaseAgeConfirmData{born.year, born.month});
  co_return true;
}

Task ShopMoneyPurchase::Purchase(Ref<ShopItem> item) {
  if (!co_await AskAge()) co_return;
  auto check = co_await FetchPermission(item);
  if (!check) co_return;
  if (auto cause = static_cast<EnumShopPurchaseCheckStatus>(check->Status); cause != EnumShopPurchaseCheckStatus::OK) {
    co_await ShopCommon::TellRefusal(cause, check->PurchaseLimitResetDate);
    co_await ShopCommon::FetchShops(item->ShopCategoryId);
  } else {
    co_await BuyInStore(item->ProductId);
  }
}

TaskOf<Ref<OutputShopPurchaseCheck>> ShopMoneyPurchase::FetchPermission(Ref<ShopItem> item) {
  LoadingHold loading;
  auto check = ShopRequest::AskForPurchase(item->ShopCategoryId, item->ShopId, item->CatalogId, item->ProductId,
                                           item->RealMoneyPrice, item->CurrencyCode);
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({check});
  constexpr std::int32_t NoBirthDate = 130107;  // the servers don't have it: the next purchase asks again
  if (outcome.leadsToTitle && outcome.errorCode == NoBirthDate)
    LocalSaveManager::Delete(ShopPurchaseAgeConfirmData::SAVE_DATA_NAME, LocalSaveManager::SavePath());
  co_return check.Answer();
}

Task ShopMoneyPurchase::BuyInStore(String productId) {
  LoadingHold loading;
  auto hasAnswered = New<bool>(false);
  Platform::Current().store.Purchase(productId, [hasAnswered] { *hasAnswered = true; });
  while (!*hasAnswered) co_await NextFrame();
  loading.Release();
  co_await TellAndWait("確認", "この端末のストアでは\n商品を販売していません。\n料金は発生していません。",
                       Se::SND_SYSTEM_DECIDE, {});
}

}  // namespace velden
