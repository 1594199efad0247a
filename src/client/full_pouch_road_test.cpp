// A player who can't hold any more is told where the rest has gone, and loses nothing.
#include <gmock/gmock.h>

#include "api/box/presents.h"
#include "client/testing/quest_ways.h"
#include "frame/tutorial/help_pages.h"
#include "sandbox/rules/orders.h"

namespace velden {
namespace {

class FullPouchRoad : public QuestWays {
 protected:
  void Start(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    app->server.game.Change([&](SandboxPlayer& player) {
      if (change) change(player);
      GiveAllThatFits(player);
    });
    ArriveAtHome();
    _presents = Presents().Count();
  }
  void ExpectTold(const char* look) {
    Look(look);
    EXPECT_THAT(app->stage.Texts(),
                testing::Contains("※所持数の上限を超えた報酬は、\nプレゼントボックスに送られました。"));
    EXPECT_GT(Presents().Count(), _presents);
  }

 private:
  const sandbox::Records<CommonBoxPresent>& Presents() const { return app->server.game.player.presents; }
  int _presents = 0;
};

TEST_F(FullPouchRoad, AfterABattle) {
  Start();
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  StartOpenedQuest();
  FightBattle();
  PageThroughResult();
  ExpectTold("result_full");
}

TEST_F(FullPouchRoad, AfterAnOrder) {
  Start([](SandboxPlayer& player) {
    const sandbox::Order& order = *player.orders[0];
    sandbox::AdvanceOrder(player, *QuestFamily::Of(order.category).GetQuest(order.questId), order.goal);
  });
  HelpPages::MarkAsSeen(EnumTutorialFirstViewScene::QUEST_ORDER);
  Touch("_questOrderButton");
  Touch("受け取る");
  WaitUntil([&] { return app->stage.IsShown("アイテム獲得"); });
  ExpectTold("order_received_full");
}

TEST_F(FullPouchRoad, AfterAnObservation) {
  Start();
  for (const char* target : {"_buildupButton", "_observationButton", "_btnAllEnd", "ObservationReturn/_staging"})
    Touch(target);
  WaitFor("ObservationRewardModal/_buttonClose");
  ExpectTold("observation_rewards_full");
}

}  // namespace
}  // namespace velden
