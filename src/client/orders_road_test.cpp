// Quest orders: from the list to the quest and back for the reward, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include "client/testing/belongings.h"
#include "client/testing/road.h"
#include "frame/tutorial/help_pages.h"
#include "master/quests/quest_families.h"
#include "quest/orders/order_screen.h"
#include "sandbox/rules/orders.h"
#include "state/holdings.h"
#include "state/quests_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;

class OrdersRoad : public Road {
 protected:
  // The first order needs `lacking` more clears.
  void OpenOrders(std::uint32_t lacking, int othersFulfilled) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([=](SandboxPlayer& player) {
      for (int i = 0; i <= othersFulfilled; ++i) {
        const sandbox::Order& order = *player.orders[i];
        sandbox::AdvanceOrder(player, *QuestFamily::Of(order.category).GetQuest(order.questId),
                              order.goal - (i == 0 ? lacking : 0));
      }
    });
    ArriveAtHome();
    HelpPages::MarkAsSeen(EnumTutorialFirstViewScene::QUEST_ORDER);
    EXPECT_EQ(VeldenManager::state->quests->receivableOrderCount > 0, lacking == 0 || othersFulfilled > 0);
    Touch("_questOrderButton");
    WaitFor("遊び方");
  }

  void DismissError() {
    Touch("OK");
    app->stage.Wait(0.5);  // the run ends when its popup has closed
  }

  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t Kurel() { return PlayerOnServer().AmountOf(EnumItemType::CURRENCY, "クレル"); }
  static std::uint32_t KurelShown() { return Holdings::GetItemAmount(EnumItemType::CURRENCY, "クレル"); }
  bool ShowsReceived() const { return app->stage.IsShown("アイテム獲得"); }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(OrdersRoad, AnOrderLeadsToItsQuestAndIsRewardedOnceFulfilled) {
  OpenOrders(/*lacking=*/1, /*othersFulfilled=*/0);
  Look("orders_list");
  EXPECT_THAT(Texts(),
              IsSupersetOf({"オーダー1", "メインクエスト", "Normal", "コンプリート報酬", "オーダーを3種類クリア"}));
  EXPECT_FALSE(IsTouchable("一括受け取り"));

  Touch("詳細");
  WaitFor("クエストへ");
  Look("orders_detail");
  EXPECT_THAT(Texts(), Contains("以下のクエストを3回クリアする。"));
  app->stage.PressBack();
  Touch("詳細");
  Touch("クエストへ");
  Touch("_detailBackButton");
  WaitForScene("QuestOrder");
  Touch("詳細");
  Touch("クエストへ");
  Touch("_partyEditButton");
  WaitForScene("Party");
  Touch("戻る");
  Touch("_detailBackButton");  // a visit to the party editor doesn't change the way back
  WaitForScene("QuestOrder");
  Touch("詳細");
  Touch("クエストへ");
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  Look("orders_result");
  EXPECT_EQ(QuestStamina::Now().amount, PlayerOnServer().stamina);
  EXPECT_EQ(KurelShown(), Kurel());

  Touch("_questOrderButton");
  std::uint32_t kurel = Kurel();
  Touch("受け取る");
  WaitUntil([&] { return ShowsReceived(); });
  EXPECT_EQ(Kurel(), kurel + 500);
  EXPECT_EQ(KurelShown(), Kurel());
  Touch("_buttonClose");
  WaitFor("遊び方");
  EXPECT_THAT(Texts(), Contains("受け取り済み"));
  EXPECT_FALSE(IsTouchable("一括受け取り"));
  app->stage.PressBack();
  SettleAtHome();
  EXPECT_EQ(VeldenManager::state->quests->receivableOrderCount, 0u);
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(OrdersRoad, ReceivingAllShowsOnlyWhatTheServerHasGiven) {
  OpenOrders(/*lacking=*/0, /*othersFulfilled=*/2);
  Look("orders_fulfilled");
  std::uint32_t kurel = Kurel();
  BreakCall("order/recieve");
  Touch("一括受け取り");
  DismissError();
  WaitFor("一括受け取り");
  EXPECT_FALSE(ShowsReceived());

  // Two of the four calls succeed.
  int calls = 0;
  app->server.On("api/order/recieve", [&](const FakeCall& sent) {
    return ++calls <= 2 ? app->server.Answer(sent)
                        : FakeAnswer{.status = 400, .body = R"({"code": 1, "name": "", "message": "", "action": 3})"};
  });
  Touch("一括受け取り");
  DismissError();
  WaitUntil([&] { return ShowsReceived(); });
  EXPECT_EQ(Kurel(), kurel + 1000);
  WaitUntil([&] { return app->stage.IsShown("×1000"); });  // the amount comes with its picture
  Touch("_buttonClose");
  WaitFor("一括受け取り");
  Look("orders_partly_received");

  LoseAnswer("order/recieve");
  Touch("一括受け取り");
  Touch("キャンセル");
  Touch("キャンセル");
  Touch("_buttonClose");
  EXPECT_TRUE(PlayerOnServer().orders.All([](auto& order) { return order->isReceived; }));
  EXPECT_EQ(KurelShown(), kurel + 1500);
}

TEST_F(OrdersRoad, AListThatHasShrunkLosesItsRowsAndADifficultyIsSavedOnlyByTheServer) {
  OpenOrders(/*lacking=*/0, /*othersFulfilled=*/0);
  app->server.On("api/order/list", [this](const FakeCall& sent) {
    PlayerOnServer().orders.Clear();
    return app->server.Answer(sent);
  });
  Touch("受け取る");
  Touch("_buttonClose");
  WaitFor("遊び方");
  EXPECT_THAT(Texts(), Contains("いまはオーダーがありません"));
  EXPECT_FALSE(app->stage.IsShown("コンプリート報酬"));

  app->stage.Find("遊び方").GetInParents<QuestOrderScreen>()->OnClickChangeDifficultyButton();
  Touch("_nextToggle2");
  Look("orders_difficulty");
  BreakCall("order/difficulty");
  Touch("保存");
  DismissError();
  MendCall("order/difficulty");
  Touch("保存");
  WaitUntil([&] { return PlayerOnServer().nextOrderDifficulty == 3 && IsTouchable("閉じる"); });
  EXPECT_FALSE(IsTouchable("保存"));

  MendCall("order/list");
  Start();
  ArriveAtHome();
  Touch("_questOrderButton");
  WaitFor("遊び方");
  app->stage.Find("遊び方").GetInParents<QuestOrderScreen>()->OnClickChangeDifficultyButton();
  Touch("_nextToggle1");
  EXPECT_TRUE(IsTouchable("保存")) << "the choice is still known, and can be taken back";
}

}  // namespace
}  // namespace velden
