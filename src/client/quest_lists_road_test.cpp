// A seasoned player chooses quests: on the story's map, and in the lists of events, daily quests and challenges.
#include <gmock/gmock.h>

#include "client/testing/quest_ways.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class QuestListsRoad : public QuestWays {
 protected:
  using enum EnumQuestCategory;

  void Begin(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void Open(const char* banner) {
    Touch(banner);
    WaitForList();
  }
  void Back() {
    app->stage.PressBack();
    app->stage.Wait(0.6);
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(QuestListsRoad, TheMapLeadsToEachChapterAndItsDifficulties) {
  Begin();
  OpenQuestMap();
  Look("quest_map");
  OpenChapter(2);
  Look("quest_list_hard");
  EXPECT_THAT(Texts(), IsSupersetOf({"森の番人たち", "5500", "NEW"}));
  EXPECT_THAT(Texts(), Not(Contains("クロの試し"))) << "it has not opened";

  Touch("_difficultyButtonList2/_lockButton");
  WaitFor("閉じる");
  Look("quest_release_modal");
  EXPECT_EQ(app->stage.TextOf("_mainText"), "第2章眠らぬ竜Hard");
  Touch("閉じる");
  Touch("Normal");
  Look("quest_list_normal");
  EXPECT_LT(app->stage.MiddleOf("Quest5").y, app->stage.MiddleOf("Quest6").y) << "the last stands at the top";
  Touch("Hard");
  EXPECT_THAT(Texts(), Not(Contains("NEW"))) << "it has been listed before";

  Back();
  Look("quest_map_forest");
  OpenChapter(0);
  for (int tap = 0; tap < 2; ++tap) {  // the prologue has no hard quests
    Touch("_difficultyButtonList1/_lockButton");
    app->stage.Wait(0.2);
    app->stage.ExpectLog(LogKind::ERROR, "MasterQuestStoryQuestRecord Not Found");
  }
  Back();
  OpenChapter(1);
  Back();
  EXPECT_EQ(GlobalMenuController::BackKeyDepth(), 0);
  Touch("_homeButton");
  WaitForScene("Home");
  OpenQuestMap();
  EXPECT_TRUE(IsTouchable("Chapter1")) << "the map remembers its chapter";
}

TEST_F(QuestListsRoad, EventsAreListedByCategoryNodeAndQuest) {
  Begin();
  OpenQuestMap();
  Touch("_questSelectButtonList1");
  WaitFor("_skipButton");
  WaitUntil([&] { return !app->stage.IsShown("_skipButton"); });
  Look("quest_events");
  Open("Category0");
  Look("quest_event_nodes");
  Open("Node1");
  Look("quest_event_point_lock");
  EXPECT_THAT(Texts(), IsSupersetOf({"風見の羽", "0/300", "ミッション"}));
  EXPECT_FALSE(IsTouchable("Quest2"));
  Back();
  Open("Node0");
  Look("quest_event_story");
  EXPECT_THAT(Texts(), Contains("ひとつ前のクエストをクリアすると解放"));
  Back();
  Back();
  Open("Category1");
  Look("quest_rider_nodes");
  Back();
  Open("Category2");
  Open("Node0");
  Look("quest_emergency");
  Back();
  Back();
  Back();

  Touch("_questSelectButtonList1");
  WaitForList();
  app->stage.Step(5);
  EXPECT_FALSE(app->stage.IsShown("_skipButton")) << "nothing is new any more";
}

TEST_F(QuestListsRoad, DailyQuestsCountPlaysAndChallengesTakeTickets) {
  Begin();
  OpenQuestMap();
  OpenCategories(DAILY_QUEST);
  Look("quest_dailies");
  EXPECT_FALSE(IsTouchable("Category1")) << "it opens at the weekend";
  EXPECT_THAT(app->stage.TextOf("Category1/_blockLockText").str(), testing::StartsWith("開催まであと "));
  Back();
  GoToQuest(DAILY_QUEST, "daily_book_normal");
  Look("quest_daily_list");
  for (int list = 0; list < 3; ++list) Back();

  String vault = GoToQuest(CHALLENGE_QUEST, "ruins_silence_vault");
  Look("quest_ticket");
  EXPECT_EQ(app->stage.TextOf(vault + "/_ticketNum"), "20");
  Back();
  Back();
  Look("quest_challenges");
  Open("Category1");
  Look("quest_commissions");
  Touch("一人前");
  Look("quest_commissions_locked");
  EXPECT_THAT(Texts(), Contains("「カゼノからの依頼」にある「迷子のぷるり」\nをクリアすると解放されます。"));
}

}  // namespace
}  // namespace velden
