// A seasoned player recovers stamina from the header: with bread, with orbs, and with servers that fail.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "engine/app/finder.h"
#include "engine/ui/text_element.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/testing/fill_table.h"
#include "state/holdings.h"
#include "state/items_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;

class StaminaRoad : public Road {
 protected:
  void OpenList(const std::function<void(SandboxPlayer&)>& change = [](SandboxPlayer&) {}) {
    StartAs(SeasonedPlayer);
    app->server.game.Change(change);
    ArriveAtHome();
    Touch("_staminaButton");
    WaitFor("_orbUseButton");
  }
  String Text(const char* name) const { return app->stage.TextOf(name); }
  static std::uint32_t Stamina() { return QuestStamina::Now().amount; }
};

TEST_F(StaminaRoad, BreadAndOrbsRaiseItAboveItsCap) {
  OpenList();
  Look("stamina_list");
  std::uint32_t max = VeldenManager::state->questStaminaMax, orbs = Holdings::AllOrbs();

  Touch("_itemUseButton");
  Touch("_plusButton");
  Touch("_plusButton");
  Touch("_minusButton");
  Look("stamina_item_use");
  EXPECT_EQ(Text("_afterStaminaText"), ToText(max + 60));
  Touch("回復する");
  WaitUntil([&] { return app->stage.IsShown("スタミナを60回復しました。"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(Stamina(), max + 60);
  EXPECT_EQ(app->server.game.player.AmountOf(EnumItemType::STAMINA, "stamina_bread"), 18u);
  EXPECT_THAT(app->stage.Texts(), Contains("18"));

  Touch("_orbUseButton");
  WaitFor("回復する");
  Look("stamina_orb_use");
  String orbsAfter = Text("_afterAmountText");
  EXPECT_EQ(Text("_afterStaminaText"), ToText(2 * max + 60));
  Touch("回復する");
  WaitUntil([&] { return app->stage.IsShown(Format("スタミナを{0}回復しました。", max).str().c_str()); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(Stamina(), 2 * max + 60);
  EXPECT_LT(Holdings::AllOrbs(), orbs);
  EXPECT_EQ(Text("_orbAmountText"), orbsAfter);

  app->stage.PressBack();
  OpenMenu();
  Touch("_billingHistoryButton");
  WaitFor("有効期限");
  Look("orb_totals");
  EXPECT_EQ(Text("_blockChargeCount/value"), "5000");
  EXPECT_EQ(Text("_blockTotalCount/value"), orbsAfter);
}

TEST_F(StaminaRoad, NothingIsPaidForWhatIsAboveTheLimit) {
  constexpr std::uint32_t Limit = 999, Before = 950;
  OpenList([](SandboxPlayer& player) { player.GiveStamina(Before - player.Stamina().amount); });
  Touch("_orbUseButton");
  WaitFor("回復する");
  EXPECT_EQ(Text("_afterStaminaText"), ToText(Limit));
  EXPECT_THAT(Text("StaminaOrbUseModal/Window/Body/_descriptionText").str(),
              testing::HasSubstr(Format(" {0} 回復", Limit - Stamina()).str()));
  Touch("キャンセル");

  Touch("_itemUseButton");
  WaitFor("回復する");
  EXPECT_EQ(Text("_maxCountText"), "2") << "breads of 30";
  Touch("_plusButton");
  Look("stamina_item_use_to_the_limit");
  EXPECT_EQ(Text("_afterStaminaText"), ToText(Limit));
  std::uint32_t missing = Limit - Stamina();
  Touch("回復する");
  WaitUntil([&] { return app->stage.IsShown(Format("スタミナを{0}回復しました。", missing).str().c_str()); });
  Touch("OK");
  WaitFor("閉じる");
  EXPECT_EQ(Stamina(), Limit);
  Look("stamina_list_at_the_limit");
  EXPECT_FALSE(app->stage.IsShown("_paceText")) << "no more comes";
  EXPECT_FALSE(IsTouchable("_orbUseButton") || IsTouchable("_itemUseButton"));
  EXPECT_EQ(app->server.game.player.AmountOf(EnumItemType::STAMINA, "stamina_bread"), 18u);
}

TEST_F(StaminaRoad, WithEmptyPocketsOrbsAreOffered) {
  OpenList([](SandboxPlayer& player) { player.items.Clear(); });
  Look("stamina_list_empty");
  EXPECT_TRUE(IsTouchable("オーブを買う"));
  EXPECT_FALSE(IsTouchable("_itemUseButton"));

  // The line for orbs leads to the shop, where a pack brings both.
  VeldenManager::state->items->amountsByType[EnumItemType::STAMINA]["stamina_bread"] = 5;
  VeldenManager::state->items->amountsByType[EnumItemType::ORB]["1--1"] = 500;
  VeldenManager::state->onBelongings.Invoke();
  app->stage.Step(2);
  EXPECT_FALSE(IsTouchable("オーブを買う"));
  EXPECT_EQ(Text("_orbAmountText"), "500");
  EXPECT_THAT(app->stage.Texts(), Contains("5"));
  Touch("_itemUseButton");
  WaitFor("回復する");
  EXPECT_EQ(Text("_maxCountText"), "5");
  Touch("キャンセル");
  VeldenManager::state->questStaminaAtLastRecovery = 999 - 2 * 30;
  Touch("_itemUseButton");
  WaitFor("回復する");
  EXPECT_EQ(Text("_maxCountText"), "2") << "a third would add nothing";
}

TEST_F(StaminaRoad, AnItemWithATermIsListedOnlyWhileItIsHeldAndGood) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  FillTable<MasterItemStamina>(R"(
Id            | DisplayName  | SortNo | Effect | Description                      | End        | ThumbnailId
stamina_bread | 旅人のパン   | 4      | 30     | スタミナを30回復する。           | 2100-01-01 | UI/Item/stamina_bread
stale         | 古いパン     | 3      | 30     | スタミナを30回復する。           | 2020-01-01 | UI/Item/stamina_bread
not_held      | 祭りのパン   | 2      | 30     | スタミナを30回復する。           | 2037-01-01 | UI/Item/stamina_bread
stamina_stew  | 祭りのスープ | 1      | 60     | スタミナを60回復する、\n祭りの味。 | 2037-01-01 | UI/Item/stamina_stew)");
  VeldenManager::state->items->amountsByType[EnumItemType::STAMINA]["stale"] = 1;
  Touch("_staminaButton");
  WaitFor("_orbUseButton");
  Look("stamina_list_with_term");
  std::vector<std::string> names;
  for (auto name : FindShown(app->stage.world, "RecoveryLine/_nameText"))
    names.push_back(name->Get<TextElement>()->text.value.str());
  EXPECT_THAT(names, testing::ElementsAre("オーブ", "祭りのスープ", "旅人のパン"));
  EXPECT_EQ(FindShown(app->stage.world, "RecoveryLine/_termObj").size(), 1u);
  Touch("_itemUseButton");
  WaitFor("回復する");
  Look("stamina_item_use_with_term");
}

TEST_F(StaminaRoad, ARefusalMayBeTriedAgainAndAFailedRefreshIsNotPaidTwice) {
  OpenList();
  std::uint32_t before = Stamina();
  BreakCall("user/stamina_item_use");
  Touch("_itemUseButton");
  Touch("回復する");
  Touch("OK");
  WaitFor("回復する");
  EXPECT_EQ(Stamina(), before);
  Touch("キャンセル");

  BreakCall("user/resource");
  Touch("_orbUseButton");
  Touch("回復する");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("スタミナ回復完了"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_FALSE(app->stage.IsShown("回復する"));
  EXPECT_EQ(CountCalls("api/user/stamina_buy"), 1);
  EXPECT_EQ(Stamina(), 2 * before);
}

TEST_F(StaminaRoad, WhatWasPaidWithoutAnAnswerIsNotPaidAgain) {
  OpenList();
  std::uint32_t before = Stamina(), orbs = Holdings::AllOrbs();
  LoseAnswer("user/stamina_buy");
  Touch("_orbUseButton");
  Touch("回復する");
  WaitFor("リトライ");
  Touch("キャンセル");
  WaitUntil([&] { return app->stage.IsShown("スタミナ回復完了"); });
  Touch("OK");
  WaitFor("_orbUseButton");
  EXPECT_EQ(CountCalls("api/user/stamina_buy"), 1);
  EXPECT_EQ(Stamina(), 2 * before);
  EXPECT_LT(Holdings::AllOrbs(), orbs);
}

}  // namespace
}  // namespace velden
