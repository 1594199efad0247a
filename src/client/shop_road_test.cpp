// A seasoned player goes shopping: with Kurel, orbs and money, with empty pockets, and with servers that fail.
#include <gmock/gmock.h>

#include "api/shared/item.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "client/testing/belongings.h"
#include "client/testing/shop_ways.h"
#include "economy/shop/shop_money_purchase.h"
#include "economy/shop/shop_news.h"
#include "economy/shop/shop_purchase_modals.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/toggle.h"
#include "frame/platform/web_view_manager.h"
#include "frame/screens/open_list.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/paid_orbs.h"
#include "state/holdings.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

class ShopRoad : public ShopWays {
 protected:
  using enum EnumItemType;

  void EnterShop(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAtHome(change);
    OpenShop();
  }
  void BuyForAFullPouch() {
    EnterShop([](SandboxPlayer& player) {
      player.Give({{ACCESSORY, "red_scarf", sandbox::RoomFor(player, ACCESSORY, "red_scarf")}});
    });
    OpenShopSection("期間限定ショップ");
    TouchOffer("★1赤いマフラー");
    Touch("_btnConfirm");
  }
  void OpenByLink(const char* link) {
    WebViewManager::OpenLink(link);
    WaitForOffers();
  }
  void EnterBirth(const char* year) {
    Touch("_yearButton");
    WaitFor("ShopAgeApprovalSelectModal/_confirmButton");
    app->stage.Get<Toggle>(*app->stage.Find(year).parent()).SetIsOn(true);
    TouchFrontmost("決定");
    Touch("_monthButton");
    Touch("3月");
    TouchFrontmost("決定");
    Touch("ShopAgeApprovalSettingModal/_confirmButton");
    WaitFor("設定する");
  }
  void SpoilPurchaseAnswers(const FakeAnswer& spoiled) {  // the servers sell all the same
    app->server.On("api/shop/purchase/item", [this, spoiled](const FakeCall& sent) {
      app->server.Answer(sent);
      return spoiled;
    });
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String StockOf(const char* name) { return TextIn(OfferCell(name), "_remainingNumBlockText"); }
  bool IsMarked(const String& button) const { return app->stage.IsShown(button + "/_imgExclamation"); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t Kurel() { return PlayerOnServer().AmountOf(CURRENCY, "クレル"); }
  static std::uint32_t AmountHeld(EnumItemType type, const char* id) { return Holdings::GetItemAmount(type, id); }
};

TEST_F(ShopRoad, TheLastPieceIsBoughtAndIsBackNextDay) {
  EnterShop();
  Look("shop_top");
  EXPECT_TRUE(IsMarked("_itemButtonList2"));
  OpenShopSection("期間限定ショップ");
  Look("shop_daily");
  EXPECT_THAT(Texts(), Contains(testing::StartsWith("更新まで")));
  std::uint32_t kurel = Kurel(), books = AmountHeld(MISC, "rider_book");

  TouchOffer("修練の書");
  Touch("_plusButton");
  Look("shop_confirm_kurel");
  EXPECT_THAT(Texts(), IsSupersetOf({"所持クレル", "×10", "（今日あと3個）"}));
  EXPECT_EQ(app->stage.TextOf("_orbDiffNumText"), ToText(kurel - 2000));
  ConfirmPurchase();
  Look("shop_finish");
  EXPECT_THAT(Texts(), IsSupersetOf({"以下の商品を購入しました。", "×10"}));
  ClosePurchaseResult();
  EXPECT_EQ(StockOf("修練の書"), "今日あと1個");

  TouchOffer("修練の書");
  ConfirmPurchase();
  app->stage.PressBack();
  WaitForOffers();
  EXPECT_EQ(StockOf("修練の書"), "購入済み");
  EXPECT_FALSE(CanBuy("修練の書"));
  Look("shop_sold_out");
  EXPECT_EQ(Kurel(), kurel - 3000);
  EXPECT_EQ(AmountHeld(CURRENCY, "クレル"), kurel - 3000);
  EXPECT_EQ(AmountHeld(MISC, "rider_book"), books + 15);
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");

  StartDaysLater(1);
  ArriveAtHome();
  OpenShop();
  OpenShopSection("期間限定ショップ");
  EXPECT_EQ(StockOf("修練の書"), "今日あと3個");
}

TEST_F(ShopRoad, OnlyAGiftCallsUntilItIsTaken) {
  EnterShop();
  OpenShopSection("期間限定ショップ");
  EXPECT_TRUE(IsMarked("_daylyToggle"));
  Touch("ウィークリー");
  Look("shop_weekly");
  EXPECT_FALSE(IsMarked("_weeklyToggle"));
  EXPECT_FALSE(IsMarked("_monthlyToggle")) << "it has no gift";
  Touch("マンスリー");
  EXPECT_EQ(StockOf("★4ガク"), "所持済み");
  Look("shop_monthly");

  Touch("デイリー");
  TouchOffer("クレル");
  WaitFor("_btnConfirm");
  Look("shop_confirm_free");
  ConfirmPurchase();
  ClosePurchaseResult();
  EXPECT_FALSE(IsMarked("_daylyToggle"));
  CloseShopSection();
  Look("shop_top_seen");
  EXPECT_FALSE(IsMarked("_itemButtonList2"));
  EXPECT_FALSE(IsMarked("_itemButtonList4"));
}

// Nothing that is on sale now leads to these messages.
TEST_F(ShopRoad, WhatBecameOfTheGoodsIsTold) {
  EnterShop();
  OpenShopSection("期間限定ショップ");
  TouchOffer("修練の書");
  auto gems = New<CommonAllItem>(static_cast<std::uint32_t>(RIDER_GEM), "rider_gaku", 10u);
  auto rewards = New<CommonShopRewardItems>(Array<Ref<CommonAllItem>>{gems}, /*HasOverflowed=*/true,
                                            /*HasConvertedRider=*/true);
  auto bought = New<OutputShopPurchaseItem>(static_cast<std::uint32_t>(EnumShopPurchaseCheckStatus::OK), rewards);
  SpoilPurchaseAnswers({.body = Encode(bought)});
  ConfirmPurchase();
  Look("shop_finish_converted");
  EXPECT_THAT(Texts(), IsSupersetOf({"入手したライダーをすでに所持していたため、\n以下のアイテムに変換されました。",
                                     "※所持数の上限を超えた報酬は、\nプレゼントボックスに送られました。"}));
}

TEST_F(ShopRoad, PacksTakePaidOrbsAndBringThePromisedPoints) {
  EnterShop();
  OpenShopSection("豪華パック");
  Look("shop_luxury");
  std::uint32_t points = AmountHeld(ZUVE_POINT, "通常"), freeOrbs = Holdings::FreeOrbs();
  TouchOffer("毎日オーブ便", "_detailInformationButton");
  Touch("LoginBonusBeforeDetailModal/_buttonClose");
  TouchOffer("毎日オーブ便");
  WaitFor("_btnConfirm");
  Look("shop_confirm_pack");
  EXPECT_EQ(app->stage.TextOf("_maxCountText"), "1");
  std::uint32_t promised = std::stoul(app->stage.TextOf("_zuvePointNumText").str());
  ConfirmPurchase();
  Look("shop_finish_pack");
  EXPECT_THAT(Texts(), Contains("ログインボーナス効果は購入日の翌日から発動します。"));
  ClosePurchaseResult();
  EXPECT_EQ(AmountHeld(ZUVE_POINT, "通常"), points + promised);
  EXPECT_EQ(Holdings::PaidOrbs(), 4700u);
  EXPECT_EQ(Holdings::FreeOrbs(), freeOrbs + 100);
  EXPECT_EQ(StockOf("毎日オーブ便"), "あと2回");
  EXPECT_FALSE(CanBuy("毎日オーブ便")) << "its bonus is running";

  Touch("_shortCutButton1");
  TouchOffer("旅人の成長パック");
  ConfirmPurchase();
  ClosePurchaseResult();
  EXPECT_TRUE(OfferCell("旅人の成長パック").FindDeep("_getGuideObject")->activeSelf());
  Look("shop_luxury_bought");
  Touch("報酬受け取り");
  WaitUntil([] { return OpenList::Names() != "ShopMainModal"; });
  WaitForFrontmost("確認する");
  Look("shop_receive_only");
  app->stage.PressBack();
  WaitFor("報酬受け取り");
  CloseShopSection();
  WaitFor("_lvupCanReceiveObject");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(ShopRoad, TooFewOrbsLeadToPacksAndOrbsWhichCloseTogether) {
  EnterShop([](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, sandbox::Orbs(player.AmountOf(ORB, "1") + player.AmountOf(ORB, "2") - 5));
    player.Take({sandbox::Kurel(player.AmountOf(CURRENCY, "クレル") - 999)});
  });
  OpenShopSection("期間限定ショップ");
  EXPECT_FALSE(CanBuy("修練の書"));
  TouchOffer("旅人のパン");
  WaitToRead("オーブが不足しています。\nオーブを購入しますか？");
  Look("shop_too_few_orbs");
  Touch("はい");
  WaitForFrontmost("_orbLinkButton");
  app->stage.Tap(*OfferCell("風見祭パック").FindDeep("_confirmButton"));
  WaitToRead("有償オーブが不足しています。\nオーブを購入しますか？");
  Touch("いいえ");

  TouchFrontmost("_orbLinkButton");
  TouchFrontmost("_luxuryLinkButton");  // back to its parent
  TouchFrontmost("_orbLinkButton");
  WaitForFrontmost("_luxuryLinkButton");
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal prefab: ShopMainModal prefab: ShopMainModal");
  TouchFrontmost("閉じる");
  WaitFor("ウィークリー");
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
  EXPECT_EQ(CountCalls("api/shop/purchase"), 0);
}

TEST_F(ShopRoad, TheAgeIsAskedOnceAndLimitsWhatTheStoreIsAskedFor) {
  EnterShop();
  OpenShopSection("オーブ購入");
  Look("shop_orbs");
  TouchOffer("オーブ8,000個");
  TouchFrontmost("決定");
  WaitToRead("生まれた年/月を選択してください");
  Touch("OK");
  Touch("_yearButton");
  WaitFor("2006年");
  Look("shop_age_years");
  Touch("ShopAgeApprovalSelectModal/_buttonClose");
  WaitFor("_yearButton");
  EXPECT_EQ(app->stage.TextOf("_yearText"), "");
  TouchFrontmost("キャンセル");
  TouchOffer("オーブ8,000個");
  EXPECT_EQ(CountCalls("api/shop/purchase"), 0);

  BreakCall("shop/purchase/age_confirm");
  EnterBirth("2012年");
  Look("shop_age_confirm");
  EXPECT_THAT(Texts(), Contains(testing::HasSubstr("現在14歳で\n１ヶ月当たりの課金上限額は5,000円")));
  Touch("設定する");
  Touch("OK");
  WaitFor("_yearButton");
  Look("shop_age_setting");
  EXPECT_FALSE(ShopMoneyPurchase::IsAgeKnown());
  MendCall("shop/purchase/age_confirm");
  TouchFrontmost("決定");
  Touch("設定する");
  WaitToRead("年齢による購入限度額を超えるため、\nこの商品は購入できません。");
  Look("shop_age_limit");
  Touch("OK");

  std::uint32_t orbs = Holdings::AllOrbs();
  BreakCall("shop/purchase/check");
  TouchOffer("オーブ100個");
  Touch("OK");
  WaitForOffers();
  EXPECT_TRUE(Platform::Current().store.attemptedPurchases.empty());
  MendCall("shop/purchase/check");
  TouchOffer("オーブ100個");
  WaitFor("OK");
  Look("shop_store_sells_nothing");
  Touch("OK");
  EXPECT_THAT(Platform::Current().store.attemptedPurchases, ElementsAre("velden.orb_100"));
  EXPECT_EQ(Holdings::AllOrbs(), orbs);
  EXPECT_EQ(PlayerOnServer().birthYear, 2012u);

  app->server.game.Change([](SandboxPlayer& player) { player.birthYear = 0; });
  TouchOffer("オーブ100個");
  Touch("タイトル");
  WaitForScene("Title");
  EXPECT_FALSE(ShopMoneyPurchase::IsAgeKnown());
}

TEST_F(ShopRoad, NothingIsPaidTwiceAndNothingPaidIsLost) {
  EnterShop();
  OpenShopSection("期間限定ショップ");
  std::uint32_t kurel = Kurel(), polish = AmountHeld(ACCESSORY_LEVEL_UP_ITEM, "polish_small");
  auto expectBought = [&](std::uint32_t times) {
    EXPECT_EQ(Kurel(), kurel - 800 * times);
    EXPECT_EQ(AmountHeld(ACCESSORY_LEVEL_UP_ITEM, "polish_small"), polish + 3 * times);
    EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
  };
  auto tapTwice = [&](Stage::Target target) {
    Vector2 place = app->stage.MiddleOf(target);
    for (int tap = 0; tap < 2; ++tap) {
      app->stage.PressAt(place);
      app->stage.Release();
    }
  };
  tapTwice(*OfferCell("みがき粉").FindDeep("_confirmButton"));
  WaitFor("_btnConfirm");
  tapTwice("_btnConfirm");
  ClosePurchaseResult();
  expectBought(1);

  BreakCall("shop/purchase/item");
  TouchOffer("みがき粉");
  Touch("_btnConfirm");
  Touch("OK");
  WaitForOffers();
  EXPECT_THAT(Texts(), Not(Contains("以下の商品を購入しました。")));
  expectBought(1);

  SpoilPurchaseAnswers({.fault = FakeAnswer::DROPPED});
  TouchOffer("みがき粉");
  Touch("_btnConfirm");
  WaitFor("リトライ");
  MendCall("shop/purchase/item");
  Touch("リトライ");
  ClosePurchaseResult();
  expectBought(2);

  BreakCall("user/resource");  // it has been bought all the same
  TouchOffer("みがき粉");
  Touch("_btnConfirm");
  Touch("OK");
  ClosePurchaseResult();
  EXPECT_EQ(StockOf("みがき粉"), "今日あと2個");
  MendCall("user/resource");

  SpoilPurchaseAnswers({.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "", "action": 3})"});
  TouchOffer("みがき粉");
  Touch("_btnConfirm");
  Touch("OK");
  WaitToRead("アイテム獲得");
  Touch("OK");
  WaitForOffers();
  expectBought(4);
  EXPECT_EQ(StockOf("みがき粉"), "今日あと1個");
}

TEST_F(ShopRoad, WhatWasBoughtShowsThoughItsRefreshHasFailed) {
  EnterShop();
  OpenShopSection("期間限定ショップ");
  std::uint32_t books = AmountHeld(MISC, "rider_book");
  for (bool isMendedInTime : {true, false}) {
    BreakCall("shop/list");
    TouchOffer("修練の書");
    Touch("_btnConfirm");
    WaitFor("OK");
    if (isMendedInTime) MendCall("shop/list");
    Touch("OK");
    ClosePurchaseResult();
    EXPECT_EQ(AmountHeld(MISC, "rider_book"), books += 5);
    EXPECT_EQ(AmountHeld(CURRENCY, "クレル"), Kurel());
    EXPECT_EQ(StockOf("修練の書"), "今日あと2個") << "the second time it is the list that was last seen";
  }
}

TEST_F(ShopRoad, ALinkOpensAtItsLabelOrTabAndEveryPackShowsAllItsGoods) {
  EnterShop();
  OpenByLink("varnholt-r://shop/special?label=growth");
  WaitForFrontmost("育成をたすける品");
  EXPECT_TRUE(app->stage.IsShown("旅人の成長パック"));
  EXPECT_FALSE(app->stage.IsShown("今週のおくりもの"));
  GameObject& row = *OfferCell("今週の冒険パック").FindDeep("_itemListBlockObject");
  Look("shop_luxury_long_row");
  auto goods = row.GetInChildren<AnyThumbnail>();
  ASSERT_EQ(goods.size(), 4u);
  auto rightOf = [](Transform& part) { return part.ToWorld({part.Size().x * (1 - part.pivot.x), 0, 0}).x; };
  EXPECT_LE(rightOf(goods.back()->transform()), rightOf(row.transform));
  CloseShopSection();

  OpenByLink("varnholt-r://shop/limited?type=monthly");
  EXPECT_TRUE(CanBuy("ガチャチケット"));
  EXPECT_FALSE(IsMarked("_monthlyToggle") || IsMarked("_weeklyToggle"));
}

TEST_F(ShopRoad, ARefusalIsToldAndForgotten) {
  EnterShop([](SandboxPlayer& player) {
    player.Give({{ACCESSORY, "red_scarf", sandbox::RoomFor(player, ACCESSORY, "red_scarf")},
                 {STAMINA, "stamina_bread", sandbox::RoomFor(player, STAMINA, "stamina_bread")}});
  });
  OpenShopSection("期間限定ショップ");
  std::uint32_t kurel = Kurel();
  TouchOffer("旅人のパン");
  Touch("_btnConfirm");
  WaitToRead("所持数限界に達しているため、\n商品を購入することができません。");
  BreakCall("shop/list");
  Touch("OK");
  app->stage.Wait(1);
  Touch("OK");
  WaitForOffers();
  MendCall("shop/list");
  TouchOffer("★1赤いマフラー");
  Touch("_btnConfirm");
  WaitFor("装飾品へ");
  ClosePurchaseResult();
  EXPECT_EQ(Kurel(), kurel);
  CloseShopSection();
  OpenShopSection("豪華パック");
  TouchOffer("風見祭パック");
  Touch("_btnConfirm");
  WaitFor("装飾品へ");  // of its contents only the pin doesn't fit
  ClosePurchaseResult();

  auto offers = ShopItemList::Empty();
  ShopCommon::FillItemList(offers, EnumShopCategory::ACCESSORY_POUCH_EXPANSION, ShopCommon::AllShopId);
  using Confirmation = ShopPurchaseConfirmModal;
  Templates::Create<Confirmation>(Confirmation::PREFAB)->Open("以下の商品を購入しますか？", offers[0]);
  ConfirmPurchase();
  Look("shop_finish_pouch");
  EXPECT_THAT(Texts(), Contains("「装飾品ポーチのつぎ布」を1個購入したことにより\n装飾品ポーチの容量が10増えました。"));
}

TEST_F(ShopRoad, NoMoreAreOfferedThanThePlayerCanHold) {
  EnterShop([](SandboxPlayer& player) {
    player.Give({{ACCESSORY, "red_scarf", sandbox::RoomFor(player, ACCESSORY, "red_scarf") - 2},
                 {STAMINA, "stamina_bread", sandbox::RoomFor(player, STAMINA, "stamina_bread") - 1},
                 {EVENT_POINT, "kazami_feather", 450}});
  });
  auto expectMost = [this](const char* offer, const char* most) {
    TouchOffer(offer);
    WaitFor("_btnConfirm");
    EXPECT_EQ(app->stage.TextOf("_maxCountText"), most) << offer;
    app->stage.PressBack();
  };
  EXPECT_EQ(ShopCommon::CountFitting({ACCESSORY, "red_scarf", 2}), 1u) << "a pair";
  OpenShopSection("期間限定ショップ");
  expectMost("旅人のパン", "1");
  expectMost("修練の書", "3");
  CloseShopSection();
  OpenByLink("varnholt-r://shop/exchange?id=kazami");
  expectMost("★2羽のピン", "2");
}

TEST_F(ShopRoad, AFullPouchsWindowStaysUntilThePouchHasGrown) {
  BuyForAFullPouch();
  auto buyCloth = [this] {
    TouchFrontmost("ポーチを拡張");
    WaitForFrontmost("AccessoryExpansionModal/_btnSpecifiedCommercial");
    app->stage.Tap(*OfferCell("装飾品ポーチのつぎ布").FindDeep("_confirmButton"));
    Touch("_btnConfirm");
  };
  WaitForFrontmost("ポーチを拡張");
  app->server.game.Change([](SandboxPlayer& player) { player.Give({{ACCESSORY_POUCH_EXPANSION, "pouch_cloth", 40}}); });
  buyCloth();
  WaitToRead("所持数限界に達しているため、\n商品を購入することができません。");
  Touch("OK");
  TouchFrontmost("閉じる");
  app->stage.Wait(1);
  ASSERT_TRUE(app->stage.IsShown("装飾品へ"));

  app->server.game.Change([](SandboxPlayer& player) { player.Take({{ACCESSORY_POUCH_EXPANSION, "pouch_cloth", 40}}); });
  buyCloth();
  TouchFrontmost("閉じる");
  TouchFrontmost("閉じる");
  WaitForOffers();
  EXPECT_FALSE(app->stage.IsShown("装飾品へ"));
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
}

TEST_F(ShopRoad, APouchThatGrewWithoutAnAnswerIsFullNoMore) {
  BuyForAFullPouch();
  TouchFrontmost("ポーチを拡張");
  WaitForFrontmost("AccessoryExpansionModal/_btnSpecifiedCommercial");
  app->stage.Tap(*OfferCell("装飾品ポーチのつぎ布").FindDeep("_confirmButton"));
  LoseAnswerAndCancel("shop/purchase/item", [this] { Touch("_btnConfirm"); });
  Touch("OK");  // what has come
  TouchFrontmost("閉じる");
  WaitForOffers();
  EXPECT_FALSE(app->stage.IsShown("装飾品へ"));
}

TEST_F(ShopRoad, ExchangesOpenByTheirDoorOrALink) {
  EnterShop();
  OpenShopSection("Zuveポイント交換所");
  Look("shop_zuve");
  TouchOffer("ガチャチケット");
  WaitFor("_btnConfirm");
  Look("shop_confirm_exchange");
  ConfirmPurchase();
  ClosePurchaseResult();
  EXPECT_EQ(AmountHeld(ZUVE_POINT, "通常"), 2970u);
  EXPECT_EQ(StockOf("ガチャチケット"), "今月あと2個");
  CloseShopSection();

  for (auto [shop, look] :
       {std::pair{"kazami", "shop_exchange_event"}, {"Ver40a_竜騎レア素材交換所", "shop_exchange_rare"}}) {
    OpenByLink(Format("varnholt-r://shop/exchange?id={0}", shop).str().c_str());
    Look(look);
    CloseShopSection();
  }
  OpenByLink("varnholt-r://shop/orb");
  EXPECT_TRUE(CanBuy("オーブ100個"));
}

TEST_F(ShopRoad, AnAccessoryWhoseAnswerWasLostIsShownToo) {
  EnterShop([](SandboxPlayer& player) { player.Give({{EVENT_POINT, "kazami_feather", 150}}); });
  OpenByLink("varnholt-r://shop/exchange?id=kazami");
  TouchOffer("★2羽のピン");
  LoseAnswerAndCancel("shop/purchase/item", [this] { Touch("_btnConfirm"); });
  WaitToRead("アイテム獲得");
  Look("shop_received_accessory");
  Touch("OK");
  WaitForOffers();
}

TEST_F(ShopRoad, AListFromYesterdayIsFetchedAgainAndAFailureLeavesAWayOut) {
  EnterShop();
  app->stage.world.startedAt += sandbox::Day * 1000;
  BreakCall("shop/list");
  Touch("期間限定ショップ");
  Touch("OK");
  WaitToRead("いまは商品がありません");
  Look("shop_empty");
  CloseShopSection();
  MendCall("shop/list");
  OpenShopSection("期間限定ショップ");
  EXPECT_EQ(StockOf("修練の書"), "今日あと3個");
}

TEST_F(ShopRoad, ANoticeLeadsToItsCornerAndIsReportedOnce) {
  StartAtHome([](SandboxPlayer& player) {
    player.counters.RemoveAll([](auto& counter) { return counter->key == "offer/weekly_gift"; });
  });
  Touch("ショップ");
  WaitFor("見に行く");
  Look("shop_notice");
  Touch("見に行く");
  WaitForOffers();
  EXPECT_TRUE(CanBuy("今週のおくりもの"));
  Touch("_shortCutButton1");
  TouchOffer("旅人の成長パック");
  ConfirmPurchase();
  ClosePurchaseResult();
  CloseShopSection();
  WaitFor("_lvupCanReceiveObject");
  EXPECT_EQ(CountCalls("api/offer_wall/read"), 1);
  Touch("ホーム");
  SettleAtHome();
  OpenShop();
  app->stage.Wait(1);
  EXPECT_FALSE(app->stage.IsShown("見に行く"));
}

TEST_F(ShopRoad, AnOpeningThatIsCutOffDoesNotCloseTheShopForGood) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto* opener = app->stage.world.Create<Component>("Opener");
  StartedTask opening = opener->StartTask(ShopCommon::OpenShop(ShopMode::ORB));
  WaitUntil([&] { return !FindShown(app->stage.world, "ShopMainModal").empty(); });
  ASSERT_FALSE(opening.IsOver());
  opener->gameObject().Destroy();
  WaitUntil([&] { return FindShown(app->stage.world, "ShopMainModal").empty(); });
  Touch("_orbButton");
  WaitForOffers();
  EXPECT_TRUE(CanBuy("オーブ100個"));
}

TEST_F(ShopRoad, APurchaseIsToldThoughItsShopHasGone) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto* opener = app->stage.world.Create<Component>("Opener");
  opener->StartTask(ShopCommon::OpenShop(ShopMode::LIMITED));
  std::uint32_t kurel = Kurel();
  TouchOffer("修練の書");
  Touch("_btnConfirm");
  opener->gameObject().Destroy();
  WaitToRead("以下の商品を購入しました。");
  EXPECT_EQ(AmountHeld(CURRENCY, "クレル"), kurel - 1000);
  TouchFrontmost("閉じる");
  WaitUntil([] { return OpenList::Names() == "HomeScene"; });
  Touch("_orbButton");
  WaitForOffers();
}

}  // namespace
}  // namespace velden
