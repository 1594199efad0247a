// A seasoned player exchanges items and gems, receives a pack's rewards, and looks after points and paid orbs.
#include <gmock/gmock.h>

#include "client/testing/belongings.h"
#include "client/testing/shop_ways.h"
#include "economy/exchange/gem_list_screen.h"
#include "economy/zuve/zuve_point_expiry.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/screens/open_list.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/missions/campaign_missions.h"
#include "master/shop/money_shops.h"
#include "master/testing/fill_table.h"
#include "sandbox/player/clock.h"
#include "sandbox/player/roster.h"
#include "state/holdings.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class ExchangesRoad : public ShopWays {
 protected:
  using enum EnumItemType;

  void OpenGems() {
    OpenShop();
    Touch("_itemButtonList5");
    WaitFor("_gemChangeButton");
    Look("gem_menu");
    Touch("_gemChangeButton");
    WaitFor("_sortButton");
  }
  ShopGemGrid& Grid() { return app->stage.Get<ShopGemGrid>("_shopGemListSelectController"); }
  std::vector<std::string> Gems() {
    std::vector<std::string> ids;
    for (int i = 0; i < Grid().Count(); ++i) ids.push_back(Grid().GemAt(i).ItemId.str());
    return ids;
  }
  void TouchGem(int index) {
    WaitFor("_sortButton");
    WaitUntil([this] { return Grid().IsLoaded(); });
    app->stage.Tap(Grid().ThumbnailAt(index)->gameObject());
    WaitFor("変換する");
  }
  void SortAndFilter(std::initializer_list<const char*> choices) {
    Touch("_sortButton");
    for (const char* choice : choices) TouchFrontmost(choice);
    Touch("OK");
    WaitFor("タヴリン宝珠");
    app->stage.Step(3);  // the list is updated after the modal has closed
  }
  void BuyGrowthPack() {
    OpenShop();
    OpenShopSection("豪華パック");
    TouchOffer("旅人の成長パック");
    ConfirmPurchase();
    ClosePurchaseResult();
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  std::uint32_t AmountOnServer(EnumItemType type, const char* id) { return app->server.game.player.AmountOf(type, id); }
  static std::uint32_t AmountHeld(EnumItemType type, const char* id) { return Holdings::GetItemAmount(type, id); }
};

TEST_F(ExchangesRoad, ABannerLeadsToItsExchangeAndCallsNobodyToIt) {
  StartAtHome();
  OpenShop();
  Touch("_itemButtonList3");
  WaitForFrontmost("ExchangeShopBanner");
  Look("exchange_banners");
  auto banners = FindShown(app->stage.world, "ExchangeShopBanner");
  ASSERT_EQ(banners.size(), 7u);
  GameObject& medals = *banners[6];
  app->stage.Press(*banners[4]);
  app->stage.Move({0, 400}, 6);
  app->stage.Step(6);
  app->stage.Release();
  app->stage.Wait(1);
  app->stage.Tap(medals);
  TouchOffer("クレル");
  Touch("_plusButton");
  Look("exchange_confirm");
  std::uint32_t kurel = AmountOnServer(CURRENCY, "クレル");
  ConfirmPurchase();
  EXPECT_THAT(Texts(), Contains("以下の商品と交換しました。"));
  Look("exchange_finish");
  ClosePurchaseResult();
  EXPECT_EQ(AmountHeld(GEM_MEDAL, "gem_medal"), 498u);
  EXPECT_EQ(AmountOnServer(CURRENCY, "クレル"), kurel + 200);
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitForFrontmost("ExchangeShopBanner");
  for (GameObject* banner : banners) EXPECT_FALSE(banner->FindDeep("_newBadge")->activeSelf());
  app->stage.Tap(*banners[0]);
  WaitForOffers();
  OfferCell("ガチャチケット");
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitForFrontmost("ExchangeShopBanner");
  app->stage.PressBack();
  WaitFor("_itemButtonList0");
}

TEST_F(ExchangesRoad, AnExchangeThatWasRefilledMeanwhileShowsWhatItHas) {
  StartAtHome();
  OpenShop();
  Touch("_itemButtonList3");
  WaitForFrontmost("ExchangeShopBanner");
  app->stage.world.startedAt += std::int64_t{sandbox::Day} * 1000 * 15;  // into the next month
  app->stage.Wait(1);
  app->stage.Tap(*FindShown(app->stage.world, "ExchangeShopBanner")[0]);
  WaitForOffers();
  OfferCell("ガチャチケット");
}

TEST_F(ExchangesRoad, GemsAreSortedFilteredAndConvertedToTheLastOne) {
  StartAtHome([](SandboxPlayer& player) {
    player.Give({{RIDER_GEM, "rider_ren", 9}});
    player.Take({{RIDER_GEM, "rider_mio", 48}});
    sandbox::RiderOf(player, "rider_mio").maxLevel = 200;
  });
  OpenGems();
  Look("gem_list");
  SortAndFilter({"所持数"});
  EXPECT_EQ(Gems().front(), "rider_ren");
  EXPECT_EQ(Gems().back(), "rider_mio");
  SortAndFilter({"Lv上限 全解放"});
  EXPECT_THAT(Gems(), ElementsAre("rider_mio"));

  TouchGem(0);
  EXPECT_THAT(Texts(), Contains("以下のメダルに変換しますか？"));
  Touch("_plusButton");
  Look("gem_confirm");
  ConfirmPurchase();
  EXPECT_THAT(Texts(), Contains("以下のメダルに変換しました。"));
  Look("gem_finish");
  TouchFrontmost("閉じる");
  WaitFor("_sortButton");
  EXPECT_EQ(AmountOnServer(RIDER_GEM, "rider_mio"), 0u);
  EXPECT_EQ(AmountHeld(GEM_MEDAL, "gem_medal"), 520u);
  EXPECT_THAT(Texts(), Contains("フィルターの条件に\n合うものがありません"));

  Touch("タヴリン宝珠");  // it has its own filters
  BreakCall("gem_medal/exchange");
  TouchGem(0);
  Look("gem_confirm_of_use");
  EXPECT_THAT(Texts(), Contains("以下のメダルに変換しますか？\nこの宝珠は、まだLv上限の解放に使えます。"));
  Touch("変換する");
  Touch("OK");
  WaitFor("_sortButton");
  EXPECT_EQ(AmountOnServer(GEM_MEDAL, "gem_medal"), 520u);
  TouchGem(0);
  LoseAnswerAndCancel("gem_medal/exchange", [this] { Touch("変換する"); });
  Look("gems_received_without_answer");
  TouchFrontmost("OK");
  WaitFor("_sortButton");
  EXPECT_GT(AmountOnServer(GEM_MEDAL, "gem_medal"), 520u);
  EXPECT_EQ(AmountHeld(GEM_MEDAL, "gem_medal"), AmountOnServer(GEM_MEDAL, "gem_medal"));
  Look("gem_list_tavrins");
  app->stage.PressBack();
  Touch("_gemExchangeButton");
  WaitForOffers();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("_gemChangeButton");
  EXPECT_FALSE(app->stage.IsShown("_gemExchangeButton/_imgExclamation"));
  ReadHelp("_btnQuestion", "_gemChangeButton");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(ExchangesRoad, MedalsThatHaveNoRoomAreSaidToLieInThePresentBox) {
  StartAtHome(GiveAllThatFits);
  OpenGems();
  TouchGem(0);
  ConfirmPurchase();
  Look("gem_finish_full");
  auto tellsOfPresents = Contains("※所持数の上限を超えた報酬は、\nプレゼントボックスに送られました。");
  EXPECT_THAT(Texts(), tellsOfPresents);

  StartAtHome([](SandboxPlayer& player) {
    GiveAllThatFits(player);
    player.Take({{GEM_MEDAL, "gem_medal", 1}, {GACHA_TICKET, "gacha_ticket", 1}, {STAMINA, "stamina_stew", 3}});
  });
  OpenGems();
  TouchGem(0);
  LoseAnswerAndCancel("gem_medal/exchange", [this] { Touch("変換する"); });
  EXPECT_THAT(Texts(), tellsOfPresents) << "though the answer was lost";
  StartDaysLater(0);
  ArriveAtHome();
  BuyGrowthPack();
  TouchOffer("旅人の成長パック", "_lvupConfirmButton");
  WaitFor("受け取る");
  LoseAnswerAndCancel("shop/player_level_up/receive_reward", [this] { Touch("受け取る"); });
  EXPECT_THAT(Texts(), tellsOfPresents) << "though the answer was lost";
}

TEST_F(ExchangesRoad, WhoHasConvertedHisLastGemIsNotToldOfFilters) {
  StartAtHome([](SandboxPlayer& player) {
    player.items.RemoveAll([](auto& item) { return item->type == RIDER_GEM; });
    player.Give({{RIDER_GEM, "rider_mio", 1}});
    sandbox::RiderOf(player, "rider_mio").maxLevel = 200;
  });
  OpenGems();
  SortAndFilter({"Lv上限 全解放"});
  TouchGem(0);
  ConfirmPurchase();
  TouchFrontmost("閉じる");
  WaitFor("_sortButton");
  EXPECT_THAT(Texts(), Contains("変換できる宝珠がありません"));
}

TEST_F(ExchangesRoad, TheLastRewardsOfAPackCloseTheirLists) {
  StartAtHome();
  BuyGrowthPack();
  std::uint32_t tickets = AmountOnServer(GACHA_TICKET, "gacha_ticket");
  BreakCall("shop/list");  // what is sold doesn't matter
  Touch("報酬受け取り");
  WaitUntil([] { return OpenList::Names() != "ShopMainModal"; });
  TouchFrontmost("確認する");
  WaitFor("受け取る");
  MendCall("shop/list");
  Look("level_up_list");
  Touch("受け取る");
  WaitToRead("以下のアイテムを入手しました。");
  Look("level_up_received");
  TouchFrontmost("閉じる");
  WaitToRead("以下のLvアップ特典報酬を全て受け取りました");
  Look("level_up_complete");
  TouchFrontmost("閉じる");
  WaitForFrontmost("_orbLinkButton");
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
  EXPECT_FALSE(app->stage.IsShown("報酬受け取り"));
  EXPECT_EQ(AmountHeld(GACHA_TICKET, "gacha_ticket"), tickets + 5);

  TouchOffer("旅人の成長パック", "_lvupConfirmButton");
  WaitToRead("受け取り済み");
  EXPECT_FALSE(app->stage.IsShown("受け取る"));
}

TEST_F(ExchangesRoad, APacksDetailListsItsLevelsAndScrollsToTheLowestThatWaits) {
  StartAtHome();
  OpenShop();
  OpenShopSection("豪華パック");
  auto openLevels = [this] {
    TouchOffer("旅人の成長パック", "_detailInformationButton");
    TouchFrontmost("LoginBonusBeforeDetailModal/_confirmButton");
    WaitForFrontmost("LvupListModal/_buttonClose");
  };
  openLevels();
  EXPECT_THAT(Texts(), Contains("プレイヤーLv.20で入手"));
  EXPECT_THAT(Texts(), Not(Contains("受け取り可能")));
  EXPECT_FALSE(app->stage.IsShown("受け取る"));
  TouchFrontmost("LvupListModal/_buttonClose");
  TouchFrontmost("閉じる");
  TouchOffer("旅人の成長パック");
  ConfirmPurchase();
  ClosePurchaseResult();

  // More levels than fit into the window; the player hasn't reached the highest.
  SetRowText(MasterShopMoneyPlayerLevelGroup::Instance().Get("growth_pack")->RewardId, "long_growth_pack");
  openLevels();
  EXPECT_GT(app->stage.Get<ScrollRect>("LvupListModal/_scrollRect").content->transform.anchoredPosition.y, 0);
  Look("level_up_list_long");
  Touch("受け取る");
  WaitToRead("以下のアイテムを入手しました。");
  TouchFrontmost("閉じる");
  app->stage.Wait(1.5);
  EXPECT_THAT(Texts(), Not(Contains("以下のLvアップ特典報酬を全て受け取りました")));
  WaitForOffers();
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
}

TEST_F(ExchangesRoad, RewardsWhoseAnswerIsSpoiledShowNoFinishButArrive) {
  StartAtHome();
  BuyGrowthPack();
  std::uint32_t tickets = AmountOnServer(GACHA_TICKET, "gacha_ticket");
  BreakCall("shop/player_level_up/detail");
  SpoilAnswers("shop/player_level_up/receive_reward");
  TouchOffer("旅人の成長パック", "_lvupConfirmButton");
  Touch("OK");
  Touch("受け取る");
  Touch("OK");
  WaitToRead("アイテム獲得");
  Touch("OK");
  WaitForFrontmost("_orbLinkButton");
  EXPECT_EQ(OpenList::Names(), "prefab: ShopMainModal");
  EXPECT_EQ(AmountHeld(GACHA_TICKET, "gacha_ticket"), tickets + 5);
}

TEST_F(ExchangesRoad, LimitedPointsAreSpentFirstAndAMissionRaisesTheBonus) {
  StartAtHome([](SandboxPlayer& player) { player.Give({{ZUVE_POINT, "zuve_kazami", 20}}); });
  Touch("_npointButton");
  WaitFor("交換所へ");
  Look("zuve_main");
  EXPECT_EQ(app->stage.TextOf("_sumText/value"), "3020");
  Touch("_btnInfo");
  WaitToRead("期間限定ポイント");
  Look("zuve_limited");
  EXPECT_THAT(Texts(), Contains(testing::EndsWith(":59で消滅するポイント")).Times(1));
  TouchFrontmost("閉じる");

  String rate = app->stage.TextOf("_totalRateNumText");
  TouchFrontmost("_shopButton");
  TouchOffer("修練パック");
  ConfirmPurchase();
  ClosePurchaseResult();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("交換所へ");
  WaitUntil([&] { return app->stage.TextOf("_totalRateNumText") != rate; });

  Touch("交換所へ");
  TouchOffer("ガチャチケット");
  ConfirmPurchase();
  ClosePurchaseResult();
  EXPECT_EQ(AmountOnServer(ZUVE_POINT, "zuve_kazami"), 0u);
  BreakCall("game_mission/zuve_point_list");
  Touch("_zuvePointButton");
  Touch("OK");
  WaitForFrontmost("_helpButton");
  EXPECT_FALSE(IsTouchable("交換所へ"));
  TouchFrontmost("閉じる");
  WaitForOffers();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("交換所へ");
  WaitUntil([this] { return !app->stage.IsShown("_btnInfo"); });
  MendCall("game_mission/zuve_point_list");
  TouchFrontmost("_shopButton");
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("交換所へ");
  app->stage.Step();  // it lists its missions again
  WaitFor("交換所へ");
  EXPECT_FALSE(FindShown(app->stage.world, "_shopButton").empty()) << "the second overview has released their tables";
  ReadHelp("_helpButton", "交換所へ");
  TouchFrontmost("閉じる");
  WaitFor("_npointButton");
}

TEST_F(ExchangesRoad, PointsThatVanishSoonAreWarnedOfOnce) {
  StartAtHome([](SandboxPlayer& player) { player.Give({{ZUVE_POINT, "zuve_kazami", 150}}); });
  OpenShop();
  MasterZuvePointGameMissionGroup::Instance().Get("zuve_kazami")->PointEndDate = sandbox::Now() + 2 * sandbox::Day;
  app->stage.PressBack();
  WaitFor("交換所へ");
  Look("zuve_expiry");
  Touch("交換所へ");
  WaitForOffers();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("_partyButton");
  app->stage.Step();
  EXPECT_FALSE(ZuvePointExpiry::IsWarningDue(ZuvePointExpiry::EndingSoon()));
}

TEST_F(ExchangesRoad, PaidOrbsAreListedPageByPage) {
  StartAtHome();
  OpenMenu();
  Touch("_billingHistoryButton");
  WaitFor("有効期限");
  String open = OpenList::Names();
  BreakCall("box/paid_orb/list");
  Touch("有効期限");
  Touch("OK");
  WaitFor("有効期限");
  EXPECT_EQ(OpenList::Names(), open);
  MendCall("box/paid_orb/list");
  Touch("有効期限");
  WaitFor("_nextButton");
  Look("paid_orbs");
  EXPECT_FALSE(IsTouchable("_previousButton"));
  EXPECT_THAT(Texts(), Contains("1200個"));
  Touch("最後");
  WaitFor("_previousButton");
  EXPECT_FALSE(IsTouchable("_nextButton"));
  EXPECT_THAT(Texts(), Not(Contains("1200個")));
  BreakCall("box/paid_orb/list");
  Touch("_previousButton");
  Touch("OK");
  WaitFor("_previousButton");
  EXPECT_EQ(app->stage.TextOf("_currentPageText"), "2");

  MendCall("box/paid_orb/list");
  Touch("_previousButton");
  WaitUntil([&] { return IsTouchable("_nextButton"); });
  app->server.game.Change([](SandboxPlayer& player) {  // others have expired since
    while (player.paidOrbs.Count() > 1) player.paidOrbs.RemoveAt(0);
  });
  Touch("最後");
  WaitUntil([&] { return app->stage.TextOf("_lastPageText") == "1"; });
  EXPECT_EQ(app->stage.TextOf("_currentPageText"), "1");
}

}  // namespace
}  // namespace velden
