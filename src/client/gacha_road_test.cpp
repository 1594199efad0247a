// A player browses the gacha's banners, draws, draws again, and never pays twice.
#include <gmock/gmock.h>

#include "api/gacha/gacha.h"
#include "basics/id.h"
#include "client/testing/belongings.h"
#include "client/testing/gacha_ways.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/gacha_screen.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/platform/web_view_manager.h"
#include "master/enums/shops.h"
#include "master/gacha/gacha_banners.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/rules/gacha_pools.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/home_state.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class GachaRoad : public GachaWays {
 protected:
  using enum EnumItemType;
  static constexpr auto DrawAgain = "_drawButton/_gachaExButton";

  void StartAt(const char* gachaId, const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAtBanner(gachaId, change);
    orbs = FreeOrbs();
  }
  void WaitForText(const char* text) {
    WaitUntil([&] { return std::ranges::count(Texts(), text) > 0; }, 3);
  }
  void TapAt(Vector2 place) {  // taps whatever is there
    app->stage.PressAt(place);
    app->stage.Release();
  }
  void KeepResult() {  // the result of a redraw
    Touch("確定");
    Touch("はい");
  }
  void BackToTop() {
    Touch("TOPに戻る");
    WaitForGachaTop();
  }
  void Close() {
    Touch("閉じる");
    WaitForGachaTop();
    app->stage.Wait(0.3);
  }
  void DropAnswersOf(const std::string& endpoint) {  // the servers do it, but the client doesn't learn of it
    app->server.On("api/" + endpoint, [this](const FakeCall& sent) {
      app->server.Answer(sent);
      return FakeAnswer{.fault = FakeAnswer::DROPPED};
    });
  }
  void ExpectOneTenDraw(std::uint32_t ridersDrawn = 10) {
    EXPECT_EQ(FreeOrbs(), orbs - 500);
    EXPECT_EQ(RidersDrawn(), ridersDrawn);
    EXPECT_EQ(Holdings::FreeOrbs(), FreeOrbs());
    EXPECT_EQ(VeldenManager::state->roster->riderList.Count(), PlayerOnServer().riders.Count());
    for (auto& rider : PlayerOnServer().riders)
      EXPECT_EQ(Holdings::GetItemAmount(RIDER_GEM, rider->id), PlayerOnServer().AmountOf(RIDER_GEM, rider->id));
  }

  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t FreeOrbs() { return PlayerOnServer().AmountOf(ORB, "1"); }
  std::uint32_t RidersDrawn() {
    return DeedCount(PlayerOnServer(), sandbox::Deed::GACHA_EXECUTE, NoId, sandbox::Period::EVER);
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  static std::vector<std::string> Results() {
    std::vector<std::string> riders;
    for (auto& result : GachaCommon::FindOrCreate()->GachaResultList) riders.push_back(result->ItemId.str());
    return riders;
  }

  std::uint32_t orbs = 0;  // at the start
};

TEST_F(GachaRoad, TheCarouselsMoveTogether) {
  StartAt("gacha_kazami");
  Look("gacha_top");
  EXPECT_THAT(Texts(), IsSupersetOf({"おみくじ", "10連ガチャ", "有償", "終了まで9日"}));
  WaitForText("残り1回");

  app->stage.Drag("_mainBannerScrollView", {-700, 0}, 40);
  EXPECT_FALSE(IsTouchable("_drawButton0/_gachaExButton"));
  WaitForGachaTop();
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_hoshimi");
  Look("gacha_top_hoshimi");
  EXPECT_FALSE(app->stage.IsShown("_gachaDetailButton"));

  Touch("_bannerScrollView/gacha_steps");
  app->stage.Step();
  WaitForGachaTop();
  Look("gacha_top_steps");
  EXPECT_EQ(app->stage.TextOf("_stepCountText"), "1");
  EXPECT_NEAR(app->stage.MiddleOf("_mainBannerScrollView/gacha_steps").x, 540, 1);
  TurnToBanner("gacha_travel");
  Look("gacha_top_travel");
  EXPECT_NEAR(app->stage.MiddleOf("_bannerScrollView/gacha_travel").x, 540, 1);
  app->stage.PressBack();
  SettleAtHome();
}

TEST_F(GachaRoad, ThePlayerComesBackToTheBannerThatHeHasLeft) {
  StartAt("gacha_steps");
  Touch("_partyButton");
  WaitFor("_autoEditButton");
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForGachaTop();
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_steps");
}

TEST_F(GachaRoad, ABannerTellsItsRidersRatesAndBonus) {
  StartAt("gacha_kazami");
  Touch("注目ライダー");
  WaitFor("閉じる");
  Look("gacha_pickups");
  EXPECT_THAT(Texts(), IsSupersetOf({"暁のアオイ", "ヒナ", "ミオ"}));
  EXPECT_EQ(std::ranges::count(Texts(), "PICK UP"), 2);
  EXPECT_FALSE(GameHeader::Instance()->IsShown());
  Vector2 tabs = app->stage.MiddleOf("_blockTab");
  Touch("パーティ特性");
  Look("gacha_party_skills");
  EXPECT_NEAR(app->stage.MiddleOf("_blockTab").y, tabs.y, 1) << "the tabs stay under the finger";
  Close();
  EXPECT_TRUE(GameHeader::Instance()->IsShown());

  for (auto [button, look] : {std::pair("おまけ", "gacha_bonus_items"), {"詳細", "gacha_detail"}}) {
    Touch(button);
    WaitFor("閉じる");
    Look(look);
    Close();
  }
  Touch("遊び方");
  Close();
  EXPECT_EQ(CountCalls("api/kpi/quest_web_how_to"), 2);

  BreakCall("gacha/prob_detail");
  Touch("提供割合");
  Touch("OK");
  MendCall("gacha/prob_detail");
  Touch("提供割合");
  Touch("10連");
  Look("gacha_rates");
  EXPECT_THAT(Texts(), IsSupersetOf({"合計：20.0000%", "14.0000%", "6.0000%", "★4ピックアップライダー"}));
  Touch("★4以上確定");
  EXPECT_THAT(Texts(), Contains("合計：95.0000%"));
  Touch("おまけ");
  Look("gacha_rates_bonus");
  EXPECT_THAT(Texts(), IsSupersetOf({"2枠目", "修練の書×20", "20.0000%"}));
  app->stage.PressBack();
  WaitForGachaTop();
  EXPECT_TRUE(FooterMenu::Instance()->IsShown());
}

TEST_F(GachaRoad, TheIntroductionGivesWayToAWindowAndComesBack) {
  StartAt("gacha_kazami");
  auto& introduction = *GachaCommon::FindOrCreate()->TopScreen->riderIntroduction;
  WaitUntil([&] { return !introduction.IsLoading(); });
  for (const char* window : {"注目ライダー", "提供割合"}) {
    Touch(window);
    WaitFor("閉じる");
    EXPECT_FALSE(app->stage.IsShown("GachaTopTimelineController")) << window;
    Close();
    WaitUntil([this] { return app->stage.IsShown("Film"); }, 1.5);
  }

  TurnToBanner("gacha_hoshimi");
  ASSERT_TRUE(introduction.IsLoading());
  app->stage.PressAt(app->stage.MiddleOf("_mainBannerScrollView"));
  app->stage.Move({-100, 0}, 5);
  EXPECT_FALSE(introduction.IsLoading());
  app->stage.Release();
  WaitUntil([&] { return introduction.IsLoading(); });  // the banner has snapped back
  Touch("注目ライダー");
  Close();
  app->stage.Wait(GachaRiderIntroduction::SecondsUntilReload - 1);
  EXPECT_FALSE(introduction.IsLoading()) << "the load that was cut off waits";
  WaitUntil([this] { return app->stage.IsShown("Film"); }, 5);
  EXPECT_EQ(GachaCommon::FindOrCreate()->IntroducedRiderId(), "rider_kuro");
}

TEST_F(GachaRoad, OneDrawAndElevenMoreByTickets) {
  StartAt("gacha_travel", [](SandboxPlayer& player) {
    player.Take({{GACHA_TICKET, "gacha_ticket", player.AmountOf(GACHA_TICKET, "gacha_ticket") - 11}});
  });
  TouchDrawButton(0);
  WaitFor("ガチャを引く");
  Look("gacha_confirm");
  EXPECT_THAT(Texts(), Contains("オーブ50個で\n1回ガチャを引きますか？"));
  std::uint32_t zuvePoints = PlayerOnServer().AmountOf(ZUVE_POINT, "通常");
  String promised = app->stage.TextOf("_zuvePointNum");
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  Look("gacha_result_single");
  EXPECT_THAT(Texts(), Not(Contains("確定すると引き直せません")));
  EXPECT_EQ(FreeOrbs(), orbs - 50);
  EXPECT_EQ(ToText(PlayerOnServer().AmountOf(ZUVE_POINT, "通常") - zuvePoints), promised);
  EXPECT_EQ(Results().size(), 1u);
  EXPECT_EQ(CountCalls("api/kpi/effect_gacha"), 1);
  app->stage.Hold("_singleCard/_blockThumb", 1.2);
  WaitForText("アイテム詳細");
  Touch("閉じる");

  BackToTop();
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_travel");
  TurnToBanner("gacha_tickets");
  Look("gacha_top_tickets");
  Draw(1);
  CloseResultPopups();
  EXPECT_EQ(Results().size(), 10u);
  EXPECT_EQ(PlayerOnServer().AmountOf(GACHA_TICKET, "gacha_ticket"), 1u);
  EXPECT_FALSE(IsTouchable(DrawAgain)) << "one ticket is not enough";
  app->stage.PressBack();
  WaitForGachaTop();
  Draw(0);
  CloseResultPopups();
  EXPECT_EQ(PlayerOnServer().AmountOf(GACHA_TICKET, "gacha_ticket"), 0u);
  EXPECT_FALSE(IsTouchable(DrawAgain)) << "the last ticket is spent";
  app->stage.PressBack();
  WaitForGachaTop();
  EXPECT_FALSE(IsTouchable("_drawButton0/_gachaExButton") || IsTouchable("_drawButton1/_gachaExButton"));
}

TEST_F(GachaRoad, TenDrawsBringABonusAndRaiseTheZuveRate) {
  StartAt("gacha_kazami", [](SandboxPlayer& player) { NoteDeed(player, sandbox::Deed::GACHA_EXECUTE, 15); });
  Draw(1);
  WaitFor("閉じる");
  Look("gacha_bonus");
  EXPECT_EQ(PlayerOnServer().AmountOf(EVENT_POINT, "kazami_feather"), 10u);
  CloseResultPopups();
  Look("gacha_result");
  EXPECT_EQ(Results().size(), 10u);

  Touch(DrawAgain);
  WaitForText("オーブ500個で\nガチャをもう一度引きますか？");
  Touch("ガチャを引く");
  PassPresentation();
  Touch("_staging");
  Touch("閉じる");
  WaitUntil([this] { return app->stage.IsShown("_NowRate"); });
  Look("gacha_zuve_rate_up");
  CloseResultPopups();
  Look("gacha_result_rate_up");
  EXPECT_EQ(app->stage.TextOf("_showText"), "50→60獲得(20%増量)");
  EXPECT_EQ(FreeOrbs(), orbs - 1000);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(GachaRoad, StepsFollowEachOther) {
  StartAt("gacha_steps");
  Draw(0);
  CloseResultPopups();
  Look("gacha_result_steps");
  EXPECT_EQ(app->stage.TextOf("_stepCountText"), "2");
  Touch("提供割合");
  WaitFor("閉じる");
  Look("gacha_rates_from_result");
  EXPECT_THAT(Texts(), Contains("★4以上確定")) << "the second step's";
  Touch("閉じる");
  for (const char* next : {"次のステップ", "初めのステップ"}) {
    Touch(DrawAgain);
    Touch("ガチャを引く");
    PassPresentation();
    CloseResultPopups();
    EXPECT_THAT(Texts(), Contains(next));
  }
  EXPECT_EQ(FreeOrbs(), orbs - 100 - 400 - 500);
}

TEST_F(GachaRoad, TheRaisedZuveRateIsToldOfTheStepThatComesNext) {
  StartAt("gacha_steps", [](SandboxPlayer& player) { NoteDeed(player, sandbox::Deed::GACHA_EXECUTE, 29); });
  Draw(0);
  CloseResultPopups();
  EXPECT_EQ(app->stage.TextOf("_showText"), "40→48獲得(20%増量)");
  Touch(DrawAgain);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  Touch("OK");  // what it has brought
  WaitUntil([this] { return app->stage.TextOf("_stepCountText") == "3"; });
  EXPECT_EQ(app->stage.TextOf("_showText"), "50→60獲得(20%増量)");
}

TEST_F(GachaRoad, ADrawByTicketRaisesNoZuveRate) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) { player.Give({{GACHA_TICKET, "gacha_ticket", 200}}); });
  ArriveAtHome();
  auto first = MasterGachaParamStep::Instance().Get("gacha_steps_1");
  first->PaymentType = static_cast<std::uint32_t>(GACHA_TICKET);
  SetRowText(first->PaymentId, "gacha_ticket");
  first->Price = 1;
  OpenGacha();
  TurnToBanner("gacha_steps");
  Draw(0);
  WaitUntil([this] {
    EXPECT_FALSE(app->stage.IsShown("_NowRate"));
    if (IsTouchable("閉じる")) Touch("閉じる");
    return IsTouchable(DrawAgain);
  });
}

TEST_F(GachaRoad, ARedrawCountsOnlyWhenItIsKept) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.AddCount("gacha/gacha_steps", sandbox::Period::MONTH, 9);  // all rounds are used up
  });
  ArriveAtHome();
  OpenGacha();
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_choice") << "the footer's mark is for it";
  Look("gacha_top_redraw");
  TouchDrawButton(0);
  WaitFor("ガチャを引く");
  EXPECT_EQ(app->stage.TextOf("_afterItemNum"), "無料");
  EXPECT_FALSE(app->stage.IsShown("_itemNum"));
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  Look("gacha_result_redraw");
  EXPECT_THAT(Texts(), IsSupersetOf({"確定すると引き直せません", "すでにいる仲間は、限界突破に使う宝珠になります"}));
  EXPECT_EQ(GachaCommon::FindOrCreate()->RefreshLastOption()->remainingText, "残り4回");
  auto first = Results();
  app->stage.PressBack();
  app->stage.Wait(0.5);
  Touch("引き直す");
  WaitFor("いま出ている結果は、なくなります。");
  Look("gacha_redraw_question");
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  EXPECT_NE(Results(), first);
  for (int more = 3; more > 0; --more) {
    Touch("引き直す");
    Touch("ガチャを引く");
    PassPresentation();
    CloseResultPopups();
  }
  Look("gacha_last_redraw");
  EXPECT_FALSE(app->stage.IsShown("引き直す")) << "that was the last";
  EXPECT_EQ(RidersDrawn(), 0u);

  Touch("確定");
  WaitFor("いいえ");
  Look("gacha_keep_question");
  Touch("いいえ");
  EXPECT_EQ(CountCalls("api/gacha/retry/decide"), 0);
  BreakCall("gacha/retry/decide");
  KeepResult();
  Touch("OK");
  MendCall("gacha/retry/decide");
  auto results = Results();
  String owned = *std::ranges::find_if(
      results, [&](auto& id) { return FindById(PlayerOnServer().riders, &sandbox::Rider::id, String(id)) != nullptr; });
  auto times = static_cast<std::uint32_t>(std::ranges::count(results, owned.str()));
  std::uint32_t gems = PlayerOnServer().AmountOf(RIDER_GEM, owned);
  KeepResult();
  WaitForGachaTop();
  EXPECT_EQ(RidersDrawn(), 5u);
  EXPECT_EQ(Holdings::GetItemAmount(RIDER_GEM, owned), gems + times * 10);
  EXPECT_THAT(Texts(), Not(Contains("引き直しガチャ"))) << "it is used up";

  Touch("LeftButton");  // four banners are too few for a ring, so this one is a copy
  app->stage.Step();
  WaitForGachaTop();
  Look("gacha_top_copy");
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_tickets");
}

// Its five stars are also a reason to ask the player for a review.
TEST_F(GachaRoad, HomeCountsWhatAKeptRedrawHasAddedAtOnce) {
  StartAt("gacha_choice", [](SandboxPlayer& beginner) {
    beginner.riders.RemoveAll([](auto& rider) { return rider->id != "rider_aoi" && rider->id != "rider_ren"; });
    beginner.bestPower = 0;
  });
  std::uint32_t before = PlayerOnServer().bestPower;
  app->server.game.Change([](SandboxPlayer& lucky) {
    auto rates = sandbox::RatesOf(lucky, *MasterGacha::Instance().Get("gacha_choice"), "gacha_choice_5");
    bool hasFiveStars = false;
    for (std::uint32_t seed = 1; !hasFiveStars; lucky.seed = seed++) {
      lucky.seed = seed;
      auto riders = sandbox::DrawAtRates(lucky, "gacha_choice", *rates)->riders;
      hasFiveStars = riders.Any([](auto& id) { return MasterRider::Instance().Get(id)->MasterRiderRarityId == 5; });
    }
  });
  Draw(0);
  CloseResultPopups();
  KeepResult();
  WaitForGachaTop();
  EXPECT_TRUE(LoadLocal<LocalGachaReviewData>()->hasDrawnFiveStars);
  ASSERT_GT(PlayerOnServer().bestPower, before);
  GoByFooter("_homeButton");
  WaitForText(Format("+{0}", PlayerOnServer().bestPower - before).str().c_str());
}

TEST_F(GachaRoad, ARedrawMayHaveAPrice) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  app->server.game.Change([](SandboxPlayer&) { MasterGachaParamRetry::Instance().Get("gacha_choice_5")->Price = 50; });
  OpenGacha();
  TurnToBanner("gacha_choice");
  orbs = FreeOrbs();
  BreakCall("gacha/retry/execute");
  TouchDrawButton(0);
  Touch("ガチャを引く");
  Touch("OK");
  MendCall("gacha/retry/execute");
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  EXPECT_EQ(FreeOrbs(), orbs - 50);
  EXPECT_THAT(Texts(), Contains(std::to_string(FreeOrbs())));

  BreakCall("gacha/list");  // the result is kept all the same
  KeepResult();
  WaitUntil([this] {
    if (IsTouchable("OK")) Touch("OK");
    return app->stage.world.activeScene().name == "Gacha" && IsTouchable("_emissionRateInfoButton");
  });
  EXPECT_EQ(RidersDrawn(), 5u);
  EXPECT_EQ(CountCalls("api/gacha/retry/decide"), 1);
}

TEST_F(GachaRoad, TooFewOrbsLeadToTheShopAndALockedBannerDrawsNothing) {
  StartAt("gacha_kazami", [](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, {ORB, "2", player.AmountOf(ORB, "2")});
    sandbox::TakeOrbs(player, sandbox::Orbs(player.AmountOf(ORB, "1") - 499));
    player.quests.RemoveAll([](auto& quest) { return quest->id == "第2章_バトルクエスト_3_N"; });
  });
  TouchDrawButton(0);
  WaitForText("有償オーブが不足しています。\nオーブを購入しますか？");
  Touch("いいえ");
  TurnToBanner("gacha_steps");
  Look("gacha_top_locked");
  EXPECT_THAT(app->stage.TextOf("gacha_steps/TxtLock").str(), testing::EndsWith("「眠らぬ竜」を\nクリアすると解放"));
  EXPECT_FALSE(IsTouchable("_drawButton0/_gachaExButton"));
  EXPECT_THAT(app->stage.Logged(LogKind::WARNING), Not(Contains(testing::HasSubstr("inactive object"))));

  TurnToBanner("gacha_travel");
  TouchDrawButton(1);
  Touch("はい");
  WaitForOffers();
  Look("gacha_shop");
  EXPECT_THAT(Texts(), Contains("豪華パック"));
  EXPECT_FALSE(IsTouchable("_drawButton0/_gachaExButton"));
  app->stage.PressBack();
  WaitForGachaTop();
  EXPECT_EQ(CountCalls("api/gacha/execute"), 0);
  app->stage.PressBack();
  SettleAtHome();
}

TEST_F(GachaRoad, TheResultShowsWhatAVisitToTheShopHasLeft) {
  StartAt("gacha_travel", [](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, {ORB, "2", player.AmountOf(ORB, "2") - 499});
    sandbox::TakeOrbs(player, sandbox::Orbs(player.AmountOf(ORB, "1") - 500));
  });
  Draw(1);
  CloseResultPopups();
  Touch(DrawAgain);
  Touch("はい");
  WaitForOffers();
  Look("gacha_result_shop");
  TouchOffer("修練パック");
  ConfirmPurchase();
  ClosePurchaseResult();
  TouchFrontmost("ShopMainModal/_buttonClose");
  WaitFor("TOPに戻る");
  app->stage.Step();
  ASSERT_LT(PlayerOnServer().AmountOf(ORB, "2"), 499u);
  EXPECT_THAT(Texts(), Contains(std::to_string(PlayerOnServer().AmountOf(ORB, "2"))));
  EXPECT_FALSE(GameHeader::Instance()->IsShown() || FooterMenu::Instance()->IsShown());
  app->stage.PressBack();
  WaitForGachaTop();
}

TEST_F(GachaRoad, TheBackKeyLeavesNoResultUnseen) {
  StartAt("gacha_travel");
  Draw(1);
  WaitForScene("GachaResult");
  bool isSeen = false;
  WaitUntil([&] {
    isSeen |= IsTouchable("TOPに戻る");
    app->stage.PressBack();
    return app->stage.world.activeScene().name == "Gacha";
  });
  EXPECT_TRUE(isSeen);
  WaitForGachaTop();
}

TEST_F(GachaRoad, ALinkLeadsToItsBannerWhoseLastDayIsMarked) {
  StartAs(SeasonedPlayer);
  StartDaysLater(9);
  ArriveAtHome();
  WebViewManager::OpenLink("varnholt-r://gacha?id=gacha_kazami");
  WaitForGachaTop();
  Look("gacha_top_last_day");
  EXPECT_EQ(GachaCommon::FindOrCreate()->CurrentBannerId, "gacha_kazami");
  EXPECT_TRUE(app->stage.IsShown("_timeLimitUnderObj"));
  TurnToBanner("gacha_hoshimi");
  EXPECT_FALSE(app->stage.IsShown("_timeLimitUnderObj"));
}

TEST_F(GachaRoad, WithoutBannersOrRatesThereIsAWayOn) {
  StartAt("gacha_kazami");
  app->server.On("api/gacha/prob_detail", {.body = "\x91\x90"});
  Touch("提供割合");
  WaitFor("閉じる");
  Look("gacha_no_rates");
  Close();
  app->stage.PressBack();
  SettleAtHome();

  app->server.On("api/gacha/list", {.body = "\x91\x90", .delay = 4});
  Touch("_gachaButton");
  WaitForScene("Gacha");
  app->stage.Wait(3);
  EXPECT_TRUE(app->stage.IsShown("_waiting/Spinner"));  // over the cover
  WaitFor("_backButton");
  Look("gacha_none");
  EXPECT_THAT(Texts(), Contains("開催中のガチャはありません"));
  Touch("_backButton");
  SettleAtHome();
}

// ---- nothing is paid twice, and nothing paid is lost

TEST_F(GachaRoad, TapsOnAndOnPayOnce) {
  StartAt("gacha_travel");
  TouchDrawButton(1);
  TapAt(app->stage.MiddleOf("_drawButton0/_gachaExButton"));
  WaitFor("ガチャを引く");
  app->stage.Wait(0.3);
  Vector2 yes = app->stage.MiddleOf("_drawButton");
  WaitUntil([&] {
    TapAt(yes);
    return app->stage.world.activeScene().name != "Gacha";
  });
  PassPresentation();
  CloseResultPopups();
  EXPECT_EQ(CountCalls("api/gacha/execute"), 1);
  ExpectOneTenDraw();
}

TEST_F(GachaRoad, TheResultIsLeftOnceHoweverOftenItIsAskedTo) {
  StartAt("gacha_choice");
  Draw(0);
  CloseResultPopups();
  Touch("確定");
  WaitFor("はい");
  Vector2 yes = app->stage.MiddleOf("はい");
  WaitUntil([&] {
    TapAt(yes);
    return app->stage.world.activeScene().name != "GachaResult";
  });
  WaitForGachaTop();
  EXPECT_EQ(CountCalls("api/gacha/retry/decide"), 1);

  Draw(1);
  int lists = CountCalls("api/gacha/list");
  WaitUntil([&] {  // starting before the cards open
    app->stage.PressBack();
    return app->stage.world.activeScene().name != "GachaResult";
  });
  WaitForGachaTop();
  EXPECT_EQ(CountCalls("api/gacha/list"), lists + 2) << "on leaving, and on arriving";
  ExpectOneTenDraw(/*ridersDrawn=*/15);
  app->stage.PressBack();
  SettleAtHome();
}

TEST_F(GachaRoad, ALostAnswerIsAskedForAgain) {
  StartAt("gacha_travel");
  DropAnswersOf("gacha/execute");
  TouchDrawButton(1);
  Touch("ガチャを引く");
  WaitFor("リトライ");
  Look("gacha_answer_lost");
  MendCall("gacha/execute");
  Touch("リトライ");
  PassPresentation();
  CloseResultPopups();
  ExpectOneTenDraw();
}

TEST_F(GachaRoad, ARefusedDrawCanBeTriedAgainAndAFailedRefreshHidesNoResult) {
  StartAt("gacha_travel");
  BreakCall("gacha/execute");
  TouchDrawButton(1);
  Touch("ガチャを引く");
  Touch("OK");
  WaitFor("ガチャを引く");
  EXPECT_FALSE(TouchCover::IsUp());
  EXPECT_EQ(FreeOrbs(), orbs);
  MendCall("gacha/execute");
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  ExpectOneTenDraw();

  BreakCall("user/resource");
  Touch(DrawAgain);
  Touch("ガチャを引く");
  Touch("OK");
  PassPresentation();
  CloseResultPopups();
  EXPECT_EQ(FreeOrbs(), orbs - 1000);
}

// This refresh brings new riders' tavrins and bonus eggs.
TEST_F(GachaRoad, ARefreshThatFailedOnLeavingIsMadeUpForBeforeAPartyIsFormed) {
  StartAt("gacha_travel");
  Draw(1);
  CloseResultPopups();
  BreakCall("user/resource");
  app->stage.PressBack();
  Touch("OK");
  WaitForGachaTop();
  EXPECT_NE(WrongBelongings(app->server.game), "");
  MendCall("user/resource");
  Touch("_partyButton");
  WaitForScene("Party");
  WaitFor("_autoEditButton");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(GachaRoad, WhatWasDrawnOrKeptInSpiteOfAnErrorShows) {
  StartAt("gacha_travel");
  LoseAnswer("gacha/execute");
  TouchDrawButton(1);
  Touch("ガチャを引く");
  WaitFor("リトライ");
  Touch("キャンセル");
  WaitFor("OK");
  Look("gacha_received_without_answer");
  Touch("OK");
  WaitForGachaTop();
  EXPECT_FALSE(app->stage.IsShown("ガチャを引く")) << "nobody is asked to pay again for what he has";
  ExpectOneTenDraw();

  TurnToBanner("gacha_choice");
  Draw(0);
  CloseResultPopups();
  LoseAnswer("gacha/retry/decide");
  KeepResult();
  Touch("キャンセル");
  WaitForGachaTop();
  EXPECT_EQ(RidersDrawn(), 15u);
}

TEST_F(GachaRoad, ATicketWhoseDrawWentToThePresentBoxIsNotAskedForAgain) {
  StartAt("gacha_tickets", [](SandboxPlayer& player) {
    for (auto& rider : MasterRider::Instance().Records())
      player.Give({{RIDER, rider.Id, 1}, {RIDER_GEM, rider.Id, 9999}, {RIDER_SCALE, rider.Id, 9999}});
  });
  std::uint32_t tickets = PlayerOnServer().AmountOf(GACHA_TICKET, "gacha_ticket");
  TouchDrawButton(0);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  app->stage.Wait(1);
  EXPECT_EQ(PlayerOnServer().AmountOf(GACHA_TICKET, "gacha_ticket"), tickets - 1);
  EXPECT_FALSE(app->stage.IsShown("ガチャを引く"));
}

TEST_F(GachaRoad, AStepThatWasDrawnWithoutItsAnswerGivesWayToTheNext) {
  StartAt("gacha_steps");
  TouchDrawButton(0);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  Touch("OK");  // what it has brought
  WaitForGachaTop();
  EXPECT_EQ(app->stage.TextOf("_stepCountText"), "2");
  Draw(0);
  CloseResultPopups();
  EXPECT_EQ(FreeOrbs(), orbs - 100 - 400);

  Touch(DrawAgain);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  Touch("OK");
  WaitFor("初めのステップ");
  Look("gacha_result_next_step");
  EXPECT_EQ(app->stage.TextOf("_stepCountText"), "1");
  Touch(DrawAgain);
  Touch("ガチャを引く");
  PassPresentation();
  CloseResultPopups();
  EXPECT_EQ(FreeOrbs(), orbs - 100 - 400 - 500 - 100);
}

TEST_F(GachaRoad, EachBannerKeepsItsButtonsOnceOneIsUsedUp) {
  StartAt("gacha_steps", [](SandboxPlayer& player) {
    player.AddCount("gacha/gacha_steps", sandbox::Period::MONTH, 8);  // all but one draw of the three rounds
  });
  TouchDrawButton(0);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  Touch("OK");  // what it has brought
  WaitForGachaTop();
  Look("gacha_top_one_less");
  auto& carousel = app->stage.Get<HorizontalScrollView>("_mainBannerScrollView");
  for (int turn = 0; turn < 5; ++turn) {
    String banner = GachaCommon::FindOrCreate()->CurrentBannerId;
    EXPECT_NE(banner, "gacha_steps");
    EXPECT_EQ(carousel.GetCurrentNodeObject()->name, banner);
    Touch("RightButton");
    app->stage.Step();
    WaitForGachaTop();
  }
}

TEST_F(GachaRoad, ADailyDrawIsNotOfferedTwiceAfterALostAnswer) {
  StartAt("gacha_kazami");
  TouchDrawButton(0);
  LoseAnswerAndCancel("gacha/execute", [this] { Touch("ガチャを引く"); });
  Touch("OK");
  WaitForGachaTop();
  EXPECT_FALSE(IsTouchable("_drawButton0/_gachaExButton"));
  EXPECT_EQ(RidersDrawn(), 1u);
}

TEST_F(GachaRoad, PointsArePromisedAsTheNewMonthGivesThem) {
  StartAt("gacha_travel", [](SandboxPlayer& player) { NotePurchase(player, EnumShopCategory::EXCHANGE, ""); });
  for (const char* points : {"56", "55"}) {
    std::uint32_t held = PlayerOnServer().AmountOf(ZUVE_POINT, ZuvePointCommon::OrdinaryId);
    TouchDrawButton(1);
    WaitFor("ガチャを引く");
    EXPECT_EQ(app->stage.TextOf("_zuvePointNum"), points);
    Touch("ガチャを引く");
    PassPresentation();
    WaitUntil([this] {
      EXPECT_FALSE(app->stage.IsShown("_NowRate")) << "nothing has risen";
      return IsTouchable(DrawAgain);
    });
    EXPECT_EQ(ToText(PlayerOnServer().AmountOf(ZUVE_POINT, ZuvePointCommon::OrdinaryId) - held), points);
    if (points == std::string("55")) break;
    BackToTop();
    TouchDrawButton(1);
    WaitFor("ガチャを引く");
    app->stage.world.startedAt += std::int64_t{31 * sandbox::Day} * 1000;
    Touch("ガチャを引く");
    WaitForText("獲得できるZuveポイントが変わりました。\nもう一度ご確認ください。");
    Touch("閉じる");
    WaitForGachaTop();
  }
  EXPECT_EQ(CountCalls("api/gacha/execute"), 2);
}

TEST_F(GachaRoad, NothingIsDrawnFromABannerThatHasEnded) {
  StartAt("gacha_kazami");
  auto passAMonth = [this] { app->stage.world.startedAt += std::int64_t{31 * sandbox::Day} * 1000; };
  auto hearOfTheEnd = [this] {
    WaitForText("期間が終了しました。");
    Touch("閉じる");
    app->stage.Wait(0.5);
    EXPECT_FALSE(IsTouchable("ガチャを引く"));
  };
  TouchDrawButton(0);
  WaitFor("ガチャを引く");
  passAMonth();
  Touch("ガチャを引く");
  hearOfTheEnd();
  WaitForGachaTop();
  EXPECT_EQ(CountCalls("api/gacha/execute"), 0);

  Draw(1);  // it starts again every month
  CloseResultPopups();
  passAMonth();
  Touch(DrawAgain);
  hearOfTheEnd();
  Touch(DrawAgain);
  WaitFor("ガチャを引く");
  EXPECT_EQ(CountCalls("api/gacha/execute"), 1);
}

TEST_F(GachaRoad, TheLastRedrawIsShownThoughItsAnswerWasLost) {
  StartAt("gacha_choice");
  Draw(0);
  CloseResultPopups();
  for (int left = 3; left > 0; --left) {
    Touch("引き直す");
    Touch("ガチャを引く");
    PassPresentation();
    CloseResultPopups();
  }
  Touch("引き直す");
  LoseAnswerAndCancel("gacha/retry/execute", [this] { Touch("ガチャを引く"); });
  PassPresentation();
  CloseResultPopups();
  std::vector<std::string> held;
  for (auto& rider : PlayerOnServer().heldDraw->riders) held.push_back(rider.str());
  EXPECT_EQ(Results(), held);
  EXPECT_FALSE(IsTouchable(DrawAgain));
  EXPECT_EQ(CountCalls("api/gacha/retry/execute"), 5);
  KeepResult();
  WaitForGachaTop();
  EXPECT_EQ(RidersDrawn(), 5u);
}

TEST_F(GachaRoad, ARedrawThatIsNeverSeenIsShownWhenItIsKept) {
  StartAt("gacha_choice");
  Draw(0);
  CloseResultPopups();
  BreakCall("tutorial/gacha/retry/result");
  Touch("引き直す");
  LoseAnswerAndCancel("gacha/retry/execute", [this] { Touch("ガチャを引く"); });
  app->stage.PressBack();
  Touch("確定");
  WaitFor("はい");
  EXPECT_THAT(app->stage.TextOf("_messageArea").str(), testing::HasSubstr("ちがう結果に決まることがあります"));
  Look("gacha_keep_unseen");
  Touch("はい");
  WaitFor("OK");
  EXPECT_EQ(RidersDrawn(), 5u);
  Look("gacha_kept_unseen");
  Touch("OK");
  WaitForGachaTop();
}

TEST_F(GachaRoad, AKillDuringThePresentationLosesNothing) {
  StartAt("gacha_travel");
  TouchDrawButton(1);
  Touch("ガチャを引く");
  WaitFor("_skipAllButton");
  app->stage.Step(2);
  Touch("_skipCollision");
  app->stage.Wait(12);  // the riders are entering
  Start();
  ArriveAtHome();
  ExpectOneTenDraw();

  OpenGacha();
  TurnToBanner("gacha_choice");
  TouchDrawButton(0);
  Touch("ガチャを引く");
  WaitForScene("GachaPerformance");
  Start();
  ArriveAtHome();
  EXPECT_EQ(RidersDrawn(), 15u) << "the undecided redraw has been kept";
}

// The app is killed while the call is on its way, after the answer, or as the presentation begins.
TEST_F(GachaRoad, WheneverTheAppIsKilledADrawIsPaidForOnceOrNotAtAll) {
  StartAt("gacha_travel");
  for (int frames : {0, 1, 2, 3, 5, 20}) {
    SCOPED_TRACE(frames);
    std::uint32_t before = FreeOrbs(), drawnBefore = RidersDrawn();
    TouchDrawButton(1);
    Touch("ガチャを引く");
    app->stage.Step(frames);
    Start();
    ArriveAtHome();
    EXPECT_EQ(before - FreeOrbs(), 50 * (RidersDrawn() - drawnBefore));
    EXPECT_EQ(WrongBelongings(app->server.game), "");
    OpenGacha();
    TurnToBanner("gacha_travel");
  }
}

// ---- the tutorial

TEST_F(GachaRoad, TheStageStaysAwayBehindAFeaturedRidersProfile) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenGacha();
  auto isStageShown = [] { return VeldenManager::state->home->stageObject->activeSelf(); };
  Touch("_charaInfoButton");
  WaitFor("GachaRiderRow/_blockObject0/Thumbnail");
  app->stage.Hold("GachaRiderRow/_blockObject0/Thumbnail", 1.2);
  WaitFor("_btnBack");
  EXPECT_FALSE(isStageShown());
  app->stage.PressBack();
  WaitFor("GachaRiderRow/_blockObject0/Thumbnail");
  EXPECT_FALSE(isStageShown());
  app->stage.PressBack();
  WaitForGachaTop();
  EXPECT_TRUE(isStageShown());
}

}  // namespace
}  // namespace velden
