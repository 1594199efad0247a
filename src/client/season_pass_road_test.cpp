// The arena's season pass: its levels, and buying the premium pass once, whatever fails.
#include <gmock/gmock.h>

#include "client/testing/arena_road.h"
#include "client/testing/belongings.h"
#include "engine/ui/input/slider.h"
#include "master/enums/items.h"
#include "master/passes/season_passes.h"
#include "modes/arena/pass/reward_list.h"
#include "modes/arena/season_pass.h"
#include "sandbox/player/paid_orbs.h"
#include "state/holdings.h"
#include "state/modes/season_pass_standing.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class SeasonPassRoad : public ArenaRoad {
 protected:
  static constexpr auto Buy = "プレミアムパス購入";
  static constexpr std::uint32_t Price = 980, ExpOfLevel11 = 5200, ExpOfAll = 20'400;

  void OpenPass(std::uint32_t passExp, const std::function<void(SandboxPlayer&)>& change = {}) {
    StartInArena([&](SandboxPlayer& player) {
      sandbox::FindOrAddRun(player, sandbox::TournamentOf(TournamentNode)).passExp = passExp;
      if (change) change(player);
    });
    CloseExplanation();
    Touch("_seasonPassButton");
    Touch("閉じる");  // it has a page of its own
    WaitFor("_detailButton");
  }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t PaidOrbs() { return PlayerOnServer().AmountOf(EnumItemType::ORB, "2"); }
};

TEST_F(SeasonPassRoad, TheFirstLevelLiesAtTheEndAndTheNextRecommendedRewardFollowsTheList) {
  OpenPass(0);
  app->stage.Wait(1);
  Look("season_pass_standard");
  EXPECT_THAT(Texts(), Contains("はじまりの風の季節"));
  EXPECT_EQ(TextOf("_experienceText"), "0 / 100");
  EXPECT_FALSE(app->stage.IsShown("_achievedMark"));
  EXPECT_TRUE(app->stage.IsShown("Lv.1の報酬は、シーズン中の最初の勝利で届きます。"));
  String next = TextOf("_recommendedController/_levelText");
  for (int i = 0; i < 8; ++i) {
    app->stage.Press("_verticalController");
    app->stage.Move({0, -400}, 6);
    app->stage.Release();
    app->stage.Step(6);
  }
  app->stage.Wait(2);
  EXPECT_NE(TextOf("_recommendedController/_levelText"), next);

  Touch(Buy);
  WaitFor("購入");
  Look("season_pass_offer_at_first");
  EXPECT_THAT(TextOf("BattleArenaSeasonPassConfirmationModal/_timeLeftText").str(), HasSubstr("シーズン終了まで"));
  EXPECT_FALSE(app->stage.IsShown("購入してすぐにもらえる報酬"));
  Touch("閉じる");
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitFor("Quest0");

  BreakCall("season_pass/info");  // it shows what is known
  MasterSeasonPassPass::Instance().Get("season_1")->PremiumSaleEnd = 1;
  Touch("_seasonPassButton");
  Touch("OK");
  WaitFor("_detailButton");
  EXPECT_EQ(TextOf("_experienceText"), "0 / 100");
  EXPECT_FALSE(app->stage.IsShown(Buy));
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(SeasonPassRoad, TheNextRecommendedRewardLiesAboveTheLevelsInView) {
  OpenPass(ExpOfLevel11);
  app->stage.PressBack();
  WaitFor("Quest0");
  for (auto& reward : MasterSeasonPassRewardItem::Instance().Records()) reward.IsRecommended = 2;
  Touch("_seasonPassButton");
  WaitFor("_detailButton");
  auto& list = app->stage.Get<SeasonPassRewardList>("_verticalController");
  auto highest = static_cast<int>(SeasonPass::MaxLevel(SeasonPass::Current().SeasonPassId));
  for (int i = 0; i < 3; ++i) {
    app->stage.Drag("_verticalController", {0, -300});
    app->stage.Wait(2);
    int highestInView = highest - list.FirstShownIndex();
    EXPECT_EQ(std::stoi(TextOf("_recommendedController/_levelText").str()), std::min(highestInView + 1, highest));
  }
}

TEST_F(SeasonPassRoad, OnItsLastLevelThePassIsCompleteAndCountsNoMore) {
  OpenPass(ExpOfAll);
  app->stage.Wait(1);
  Look("season_pass_complete");
  EXPECT_TRUE(app->stage.IsShown("COMPLETE!"));
  EXPECT_EQ(TextOf("_experienceText"), "");
  EXPECT_EQ(app->stage.Get<Slider>("_experienceSlider").NormalizedValue(), 1);
}

TEST_F(SeasonPassRoad, ThePremiumPassIsPaidOnceAlsoWhenOnlyTheRefreshFails) {
  OpenPass(ExpOfLevel11);
  std::uint32_t orbs = PaidOrbs();
  app->stage.Wait(0.5);
  EXPECT_GT(std::stoi(TextOf("_recommendedController/_levelText").str()), 11) << "the next one";
  EXPECT_FALSE(app->stage.IsShown("_firstRewardNote"));
  Touch(Buy);
  WaitFor("購入");
  app->stage.Wait(0.5);
  Look("season_pass_offer");
  EXPECT_TRUE(app->stage.IsShown("購入してすぐにもらえる報酬"));
  Touch("購入");
  WaitFor("購入する");
  Look("season_pass_price");
  EXPECT_EQ(TextOf("_afterBuyOrbText/value"), ToText(orbs - Price));

  BreakCall("season_pass/premium_buy");
  Touch("購入する");
  Touch("OK");
  WaitFor("購入する");
  EXPECT_EQ(PaidOrbs(), orbs);
  MendCall("season_pass/premium_buy");
  BreakCall("user/resource");
  BreakCall("season_pass/info");
  Touch("購入する");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("購入完了"); });
  app->stage.PressBack();  // not yet
  app->stage.Wait(0.3);
  EXPECT_TRUE(app->stage.IsShown("購入完了"));
  WaitFor("閉じる");
  Look("season_pass_bought");
  EXPECT_EQ(PaidOrbs(), orbs - Price);
  Touch("閉じる");
  Touch("OK");  // the pass's own refresh has failed, too
  WaitUntil([&] { return app->stage.IsShown("プレミアムパス購入済み"); });
  app->stage.Wait(1);
  Look("season_pass_premium");
  EXPECT_FALSE(IsTouchable(Buy));
  EXPECT_EQ(CountCalls("api/season_pass/premium_buy"), 2);
}

TEST_F(SeasonPassRoad, APurchaseWhoseAnswerWasLostIsNotOfferedAgain) {
  OpenPass(ExpOfLevel11, [](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, {EnumItemType::ORB, "2", player.AmountOf(EnumItemType::ORB, "2") - Price});
  });
  Touch(Buy);
  Touch("購入");
  WaitFor("購入する");
  EXPECT_EQ(TextOf("_afterBuyOrbText/value"), "0");
  app->server.On("api/season_pass/premium_buy", [this](const FakeCall& sent) {  // done, but the answer is lost
    app->server.Answer(sent);
    return FakeAnswer{.status = 400,
                      .body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})"};
  });
  Touch("購入する");
  Touch("OK");
  WaitFor("閉じる");
  Touch("閉じる");
  WaitUntil([&] { return app->stage.IsShown("プレミアムパス購入済み"); });
  EXPECT_EQ(PaidOrbs(), 0u);
  EXPECT_EQ(Holdings::PaidOrbs(), 0u);
  EXPECT_EQ(CountCalls("api/season_pass/premium_buy"), 1);
}

TEST_F(SeasonPassRoad, OneOrbTooFewLeadsToTheShop) {
  OpenPass(20'400, [](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, {EnumItemType::ORB, "2", player.AmountOf(EnumItemType::ORB, "2") - (Price - 1)});
  });
  app->stage.Wait(1);
  Look("season_pass_complete");
  EXPECT_TRUE(app->stage.IsShown("COMPLETE!"));
  Touch(Buy);
  Touch("購入");
  WaitFor("はい");
  Look("season_pass_too_few_orbs");
  Touch("はい");
  WaitUntil([&] { return app->stage.IsShown("ショップ"); });
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitFor("購入");
  EXPECT_EQ(CountCalls("api/season_pass/premium_buy"), 0);
}

}  // namespace
}  // namespace velden
