// A seasoned player buys special passes, enjoys their effects, and is offered them again.
#include <gmock/gmock.h>

#include "api/home/home.h"
#include "api/quest/battle_rewards.h"
#include "client/testing/shop_ways.h"
#include "economy/pass/special_passes_modal.h"
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/rules/settlement.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/records/shop_records.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class SpecialPassRoad : public ShopWays {
 protected:
  using enum EnumItemType;
  static constexpr int Festival = 1, Traveler = 2;  // their places in the list

  void OpenSale(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
    Touch("_specialPassButton");
  }
  void TouchOnCard(int place, const char* button = "_purchaseButton0") {
    WaitFor("_activeEffectButton");
    auto& list = app->stage.Get<SpecialPassList>("_verticalViewController");
    list.ShowFromIndex(place);
    app->stage.Step(2);
    for (auto* cell : list.gameObject().GetInChildren<ListCell>())
      if (cell->_dataIndex == place) app->stage.Tap(*cell->gameObject().FindDeep(button));
  }
  void ArriveDaysLater(int days) {  // up to the offer
    SpecialPassLocalData remembered = Remembered();
    StartDaysLater(days);
    remembered.Save();  // the new start has marked all notices as seen
    EnterHome();
    WaitFor("_orbPurchaseButton");
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  static SpecialPassLocalData& Remembered() { return *SpecialPassCommon::state->LocalData; }
};

TEST_F(SpecialPassRoad, APassIsBoughtOnceAndTakesEffect) {
  OpenSale();
  WaitFor("_activeEffectButton");
  Look("pass_sale");
  EXPECT_FALSE(Remembered().HasNewSales(SpecialPassCommon::state->onSaleSpecialPassesList));
  TouchOnCard(Festival, "_detailButton");
  WaitToRead("パスの期間中、ログインした日に\nプレゼントボックスへ届きます。");
  Look("pass_presents");
  TouchFrontmost("閉じる");
  TouchOnCard(Festival);
  WaitFor("購入する");
  Look("pass_confirm");
  EXPECT_THAT(Texts(), IsSupersetOf({"2026/10/05 04:59 まで", "4100"}));
  std::uint32_t promised = std::stoul(app->stage.TextOf("_zuvePointAmountText").str());
  Vector2 buy = app->stage.MiddleOf("購入する");
  for (int taps = 0; taps < 2; ++taps) {
    app->stage.PressAt(buy);
    app->stage.Release();
  }
  WaitToRead("購入完了");
  app->stage.Wait(0.4);
  app->stage.PressBack();  // too early
  WaitFor("閉じる");
  EXPECT_THAT(Texts(), Contains("購入完了"));
  Look("pass_complete");
  app->stage.PressBack();
  WaitFor("_activeEffectButton");
  EXPECT_EQ(CountCalls("api/special_pass/buy"), 1);
  EXPECT_EQ(PlayerOnServer().AmountOf(ORB, "2"), 4100u);
  EXPECT_EQ(PlayerOnServer().AmountOf(ZUVE_POINT, "通常"), 3000 + promised);
  EXPECT_THAT(Texts(), IsSupersetOf({"2026/10/05 04:59 まで", "7日後に追加購入可能", "あと1個"}));
  Look("pass_sale_bought");
  Touch("_activeEffectButton");
  WaitToRead("冒険の特典");
  Look("pass_effects");
  TouchFrontmost("閉じる");
  Touch("_exchangeShopButton");
  WaitForOffers();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("_activeEffectButton");
  TouchFrontmost("閉じる");
  EXPECT_TRUE(VeldenManager::state->quests->questSkipInfo->IsUnlimitedNow());

  OpenShop();
  OpenShopSection("Zuveポイント交換所");
  TouchOffer("ガチャチケット");
  WaitFor("_btnConfirm");
  Look("pass_discount");
  ConfirmPurchase();
  EXPECT_EQ(PlayerOnServer().AmountOf(ZUVE_POINT, "通常"), 3000 + promised - 27);

  app->server.game.Change([](SandboxPlayer& player) {
    auto quest = QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest("第2章_バトルクエスト_1_N");
    auto won = sandbox::SettleWin(player, *quest, {.times = 2, .party = player.parties[0]});
    EXPECT_EQ(won->RewardInfo->SpecialPassKurelAmount, quest->KurelRewardAmount);
    EXPECT_GT(won->RewardInfo->SpecialPassRewardRandomListArray.Count(), 0);
    EXPECT_EQ(won->TavrinProficiencyInfoArray[0]->SpecialPassEffect, 15000u);
  });
}

TEST_F(SpecialPassRoad, APassBoughtInTheExchangeLowersItsPricesAtOnce) {
  StartAtHome();
  OpenShop();
  OpenShopSection("Zuveポイント交換所");
  EXPECT_THAT(Texts(), Contains("×30"));
  Touch("くわしく");
  TouchOnCard(Festival);
  Touch("購入する");
  Touch("ShopSpecialPassPurchaseCompleteModal/_buttonClose");
  Touch("ShopSpecialPassMainModal/_buttonClose");
  WaitForOffers();
  Look("shop_zuve_discount");
  EXPECT_THAT(Texts(), IsSupersetOf({"10%", "×27"}));
  EXPECT_FALSE(app->stage.IsShown("くわしく"));
}

TEST_F(SpecialPassRoad, HomeShowsAPassThatWasBoughtInAWindowOfTheHeader) {
  StartAtHome();
  EXPECT_TRUE(app->stage.IsShown("販売中"));
  Touch("_npointButton");
  Touch("交換所へ");
  Touch("くわしく");
  TouchOnCard(Festival);
  Touch("購入する");
  Touch("ShopSpecialPassPurchaseCompleteModal/_buttonClose");
  while (!IsTouchable("_specialPassButton")) {
    app->stage.PressBack();
    app->stage.Wait(0.5);
  }
  WaitToRead("適用中");
}

TEST_F(SpecialPassRoad, TooFewPaidOrbsLeadToThePacks) {
  OpenSale([](SandboxPlayer& player) { sandbox::TakeOrbs(player, {ORB, "2", 5000 - 899}); });
  TouchOnCard(Festival);
  WaitToRead("有償オーブが不足しています。\nオーブを購入しますか？");
  Touch("はい");
  WaitForFrontmost("_orbLinkButton");
  TouchFrontmost("ShopMainModal/_buttonClose");

  TouchOnCard(Traveler);  // it takes free orbs, and is bought though the refresh fails
  BreakCall("special_pass/info");
  Touch("購入する");
  Touch("OK");
  WaitToRead("購入完了");
  Touch("閉じる");
  TouchOnCard(Traveler);  // the card is stale, but the servers sell no second one
  Touch("購入する");
  Touch("OK");
  WaitFor("_activeEffectButton");
  EXPECT_EQ(PlayerOnServer().AmountOf(ORB, "2"), 899u);
  EXPECT_EQ(PlayerOnServer().AmountOf(ZUVE_POINT, "通常") / 10, 305u) << "for 500 orbs";
}

TEST_F(SpecialPassRoad, TheCardFollowsAPurchaseWhoseRefreshHasFailed) {
  OpenSale();
  TouchOnCard(Festival);
  BreakCall("user/resource");
  Touch("購入する");
  Touch("OK");
  WaitToRead("購入完了");
  Touch("閉じる");
  WaitFor("_activeEffectButton");
  EXPECT_THAT(Texts(), Contains("7日後に追加購入可能"));
  EXPECT_TRUE(VeldenManager::state->quests->questSkipInfo->IsUnlimitedNow());
  ReadHelp("_howToButton", "_activeEffectButton");
}

TEST_F(SpecialPassRoad, PassesThatAreSoldOutOrOnlyHeldComeLastAndCantBeBought) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.AddCount("pass/kazami", sandbox::Period::MONTH, 2);
    player.passes.Add(New<sandbox::SpecialPass>("traveler", sandbox::Now() + 5 * sandbox::Day));
  });
  ArriveAtHome();
  Touch("_specialPassButton");
  TouchOnCard(1, "_purchaseButton1");  // the traveler's pass, though the festival's ranks higher
  WaitFor("購入する");
  app->stage.PressBack();
  TouchOnCard(2, "_purchaseButton2");
  app->stage.Wait(0.5);
  EXPECT_FALSE(app->stage.IsShown("購入する"));
  EXPECT_THAT(Texts(), Contains("購入済み"));
  EXPECT_THAT(Texts(), Not(Contains(testing::StartsWith("販売終了"))));
  TouchFrontmost("閉じる");

  WaitFor("_specialPassButton");
  SpecialPassCommon::state->onSaleSpecialPassesList.RemoveAll([](auto& sale) { return !sale->IsStockLimited; });
  Touch("_specialPassButton");
  TouchOnCard(2, "_purchaseButton2");
  app->stage.Wait(0.5);
  EXPECT_THAT(Texts(), IsSupersetOf({"購入済み", "販売終了"}));
  EXPECT_THAT(Texts(), Not(Contains("追加購入")));
  EXPECT_FALSE(app->stage.IsShown("_materialController2"));
  Look("pass_not_for_sale");
}

TEST_F(SpecialPassRoad, APassThatHasRunOutIsOfferedOnce) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.passes.Add(New<sandbox::SpecialPass>("kazami", sandbox::Now() + 4 * sandbox::Day));
  });
  ArriveAtHome();
  ArriveDaysLater(5);
  EXPECT_THAT(Texts(), IsSupersetOf({"特派パス販売中！", "風見祭のパス"}));
  EXPECT_EQ(Remembered().ExpiredSpecialPassesList.Count(), 1);
  Touch("_orbPurchaseButton");
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("_orbPurchaseButton");
  TouchFrontmost("閉じる");
  WaitFor("_partyButton");
  app->stage.Step(2);
  Remembered().Load();
  EXPECT_EQ(Remembered().ExpiredSpecialPassesList.Count(), 0);
  EXPECT_EQ(Remembered().ActiveSpecialPassesList.Count(), 0);
}

TEST_F(SpecialPassRoad, WhoComesFromAQuestIsOfferedNothing) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Remembered().IsFirstHomeVisit = true;
  for (auto [way, isOffered] : {std::pair("クエスト", false), {"編成", true}}) {
    Touch(way);
    Touch("_homeButton");
    WaitForScene("Home");
    app->stage.Wait(2);
    EXPECT_EQ(app->stage.IsShown("_activeEffectButton"), isOffered) << way;
  }
}

TEST_F(SpecialPassRoad, AnOfferThatHasSoldOutMeanwhileSaysSo) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.passes.Add(New<sandbox::SpecialPass>("kazami", sandbox::Now() + 4 * sandbox::Day));
  });
  ArriveAtHome();
  ArriveDaysLater(5);
  app->server.game.Change([](SandboxPlayer& player) { player.AddCount("pass/kazami", sandbox::Period::MONTH, 2); });
  Touch("_purchaseButton0");
  Touch("購入する");
  Touch("OK");
  WaitFor("_orbPurchaseButton");
  app->stage.Step(2);
  EXPECT_THAT(Texts(), Contains("購入済み"));
  Look("pass_promotion_sold_out");
}

TEST_F(SpecialPassRoad, AnOfferClosesOnlyAfterAPurchase) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  ArriveDaysLater(31);
  Look("pass_promotion");
  EXPECT_THAT(Texts(), IsSupersetOf({"特派パス販売中！", "旅人のパス"}));
  BreakCall("special_pass/buy");
  Touch("_purchaseButton0");
  Touch("購入する");
  Touch("OK");
  WaitFor("_orbPurchaseButton");
  app->stage.Wait(0.5);
  EXPECT_FALSE(Remembered().IsPurchased);

  SpoilAnswers("special_pass/buy");
  Touch("_purchaseButton0");
  Touch("購入する");
  Touch("OK");
  WaitToRead("購入完了");
  Touch("閉じる");
  WaitFor("_partyButton");
  EXPECT_TRUE(Remembered().IsPurchased);
  ASSERT_EQ(PlayerOnServer().passes.Count(), 1);
  std::uint64_t end = PlayerOnServer().passes[0]->end;

  ArriveDaysLater(28);
  EXPECT_THAT(Texts(), Contains("特派パス継続購入受付中！"));
  Touch("追加購入");
  WaitFor("購入する");
  Look("pass_extend");
  Touch("購入する");
  WaitToRead("購入完了");
  Touch("閉じる");
  WaitFor("_partyButton");
  EXPECT_EQ(PlayerOnServer().passes[0]->end, end + 30 * sandbox::Day);
  EXPECT_EQ(Remembered().OfferedExtensionList.Count(), 0);
}

TEST_F(SpecialPassRoad, AQuestThatOffersAPassForItsSkipsShowsWhatElseItBrings) {
  StartAtHome([](SandboxPlayer& player) { player.AddCount("skips", sandbox::Period::DAY, 30); });
  QuestPlace quest{
      .category = EnumQuestCategory::STORY_QUEST, .questId = "第1章_バトルクエスト_1_N", .depth = QuestPlace::DETAIL};
  LoadScene(nullptr, SceneName::QuestStorySelect, {.quest = quest, .skipsNotices = true});
  WaitFor("スキップ");
  EXPECT_FALSE(app->stage.IsShown("_specialPassText"));
  Touch("スキップ");
  TouchOnCard(Festival);
  Touch("購入する");
  WaitToRead("購入完了");
  WaitFor("閉じる");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitFor("_activeEffectButton");
  TouchFrontmost("閉じる");
  WaitFor("スキップ");
  EXPECT_TRUE(app->stage.IsShown("_specialPassText"));
}

}  // namespace
}  // namespace velden
