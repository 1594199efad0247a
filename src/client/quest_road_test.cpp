// A seasoned player's quest, from its start to the next one.
#include "api/quest/quest_list.h"
#include "client/testing/quest_ways.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/progress.h"
#include "sandbox/rules/orders.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest_lookups.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class QuestRoad : public QuestWays {
 protected:
  static constexpr auto Story = EnumQuestCategory::STORY_QUEST;
  static constexpr auto Quest = "第1章_バトルクエスト_1_H", Next = "第1章_バトルクエスト_2_H";

  static Ref<CommonQuestInfo> InFirstChapter(const String& questId) {
    return QuestLookups::FindQuest(EnumQuestListTabType::STORY, Story, "第1章", questId);
  }
  static bool IsOrdered(const String& questId) {
    return QuestManager::HasOpenOrder(questId, static_cast<std::uint32_t>(Story));
  }
};

TEST_F(QuestRoad, AWonBattleIsSettledAndOpensTheNextQuest) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_EQ(CountCalls("dl/"), 2);  // only whether there is anything new

  VeldenState& state = *VeldenManager::state;
  std::uint32_t exp = state.exp, stamina = QuestStamina::Now().amount, orbs = Holdings::AllOrbs();
  ASSERT_FALSE(InFirstChapter(Next));

  TouchQuest(Story, Quest);
  StartOpenedQuestWithoutAnswer();  // it is paid once all the same
  StartOpenedQuest();
  FightBattle();
  WaitUntil([&] {
    for (const char* target : {"閉じる", "_btnSkip", "_okButton"})
      if (IsTouchable(target)) app->stage.Tap(target);
    return IsTouchable("クエスト一覧");
  });

  EXPECT_EQ(state.exp, exp + 60);
  EXPECT_EQ(QuestStamina::Now().amount, stamina - 10);
  EXPECT_GE(Holdings::AllOrbs(), orbs + 10);
  EXPECT_TRUE(InFirstChapter(Quest)->IsMission1Clear);
  ASSERT_TRUE(InFirstChapter(Next));
  EXPECT_FALSE(InFirstChapter(Next)->IsLocked);

  Touch("クエスト一覧");
  WaitForScene("QuestStorySelect");
  WaitUntil([&] { return app->stage.IsShown("草原のぷるり"); });
  EXPECT_FALSE(app->stage.IsShown("ふくらむ群れ")) << "it enters when the screen has faded in";
  WaitUntil([&] { return app->stage.IsShown("ふくらむ群れ"); });
  Look("quest_list_after_clear");
}

TEST_F(QuestRoad, WhereOnlyTheRefreshFailsAfterAWinTheNextQuestOpensAllTheSame) {
  for (const char* call : {"quest/list", "user/resource", "order/list"}) {
    SCOPED_TRACE(call);
    StartAs(SeasonedPlayer);
    app->server.game.Change([](SandboxPlayer& player) {  // an order that this clear fulfills
      sandbox::PlaceOrders(player, {{player.orders[0]->type, Story, Quest}});
      player.orders[0]->clears = player.orders[0]->goal - 1;
    });
    ArriveAtHome();
    ASSERT_TRUE(IsOrdered(Quest));
    TouchQuest(Story, Quest);
    BreakCall(call);
    StartOpenedQuest();
    FightBattle();
    Touch("OK");
    MendCall(call);
    PageThroughResult();
    EXPECT_EQ(QuestStamina::Now().amount, app->server.game.player.stamina) << "what another try leaves is told here";
    Touch("クエスト一覧");
    WaitForScene("QuestStorySelect");
    WaitForList();
    EXPECT_TRUE(InFirstChapter(Next));
    EXPECT_FALSE(IsOrdered(Quest));
    EXPECT_EQ(QuestStamina::Now().amount, app->server.game.player.stamina);
  }
}

TEST_F(QuestRoad, TheLastPlayIsNotAskedForAgainWhereItsStartHadNoAnswer) {
  constexpr auto Daily = EnumQuestCategory::DAILY_QUEST;
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    auto node = QuestFamily::Of(Daily).GetNode("daily_book");
    sandbox::TakePlays(player, Daily, *node, sandbox::PlaysOf(player, Daily, *node).remaining - 1);
  });
  ArriveAtHome();
  TouchQuest(Daily, "daily_book_normal");
  StartOpenedQuestWithoutAnswer();
  StartOpenedQuest();
}

}  // namespace
}  // namespace velden
