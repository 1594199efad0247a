// The requests that the shops' screens share, and the functions that open a shop's window.
#include "api/shop/shop.h"
#include "api/shop/shop_request.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "economy/shop/shop_offers_modal.h"
#include "frame/menu/menu_doors.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/economy/shop_item.h"
#include "state/economy/special_pass_common.h"

namespace velden {
namespace {

String RefusalText(EnumShopPurchaseCheckStatus cause, std::uint64_t until, bool isExchange) {
  using enum EnumShopPurchaseCheckStatus;
  switch (cause) {
    case AGE_LIMIT:
      if (!until) return "年齢による購入限度額を超えるため、\nこの商品は購入できません。";
      return Format("購入限度額を超えているため、\n{0}まで購入できません。",
                    Utility::ToDateTime(until).ToString("yyyy/MM/dd HH:mm"));
    case ORB_LIMIT:
    case HOLDING_LIMIT:
      return Format("所持数限界に達しているため、\n商品を{0}することができません。", isExchange ? "交換" : "購入");
    case CATALOG_CLOSED:
      return "商品の期限が切れています。";
    case SHOP_CLOSED:
      return "ショップが既に終了しています。";
    case INVALID:
      return "現在、この商品は購入することができません。";
    default:
      return "未知のエラーが発生しました。";
  }
}

}  // namespace

void ShopCommon::LogTransition(WayInShop shopTransition) {
  WebRequestManager::SendLogs({LogRequest::KpiShopTransition(shopTransition)});
}

Task ShopCommon::FetchShops(std::uint32_t shopCategoryId) {
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder({ShopRequest::Shops(shopCategoryId)}).IgnoringResult();
}

Refresh ShopCommon::RefreshWithBelongings(const List<Ref<AnyCall>>& lists) {
  Refresh refresh = Refresh::AfterReceiving();
  for (auto& call : lists) refresh = refresh.Then(call);
  return refresh;
}

Task ShopCommon::ReloadResources(List<Ref<AnyCall>> lists) {
  LoadingHold loading;
  Refresh refresh = RefreshWithBelongings(lists);
  ActionOutcome outcome = co_await SendAction(List<Ref<AnyCall>>::Empty(), refresh);
  if (outcome == ActionOutcome::DONE || outcome.leadsToTitle) co_return;
  co_await RefreshQuietly(refresh);  // the player must see what he has paid for
}

Task ShopCommon::TellRefusal(EnumShopPurchaseCheckStatus cause, std::uint64_t until, bool isExchange) {
  return TellAndWait("確認", RefusalText(cause, until, isExchange), Se::SND_SYSTEM_DECIDE, {});
}

bool ShopCommon::LacksOrbsFor(const ShopItem& shopItem) {
  ShopPrice price = shopItem.Price();
  return price.IsOrbs() && HeldCount(price.ItemType, price.ItemId, /*countsAllOrbs=*/true) < price.Amount;
}

Offer ShopCommon::OfferOf(const ShopItem& shopItem) {
  Offer offer{.window = {shopItem.ShopStartDate, shopItem.EndDate}};
  if (shopItem.FullPrice) {
    offer.price = shopItem.Price().Amount;
    offer.priceNow = [full = shopItem.FullPrice] { return SpecialPassCommon::DiscountedPrice(full); };
  }
  return offer;
}

TaskOf<bool> ShopCommon::OfferOrbs(bool needsPaidOrbs, Offer offer, ShopMode shop) {
  if (RunOutcome stands = co_await TellUnlessOfferStands(offer); !stands) co_return !stands.leadsToTitle;
  String question = Format("{0}オーブが不足しています。\nオーブを購入しますか？", needsPaidOrbs ? "有償" : "");
  if (!co_await AskYesNo("オーブ不足", question)) co_return false;
  co_await OpenShop(shop, {.hasNoLinks = shop != ShopMode::LUXURY});
  co_return true;
}

Task ShopCommon::OpenShop(ShopMode shopMode, ShopDialogOptions options) {
  SubScreen<ShopOffersModal> modal(ShopOffersModal::PREFAB, {.opener = options.opener});
  modal->Open(shopMode, options);
  co_await modal.Closed();
}

const DoorWay orbShop(OpenOrbShop, [] { return ShopCommon::OpenShop(ShopMode::ORB); });

}  // namespace velden
