// The lists and results that modes share: friends, rankings, orders, the season pass, and what follows a battle.
#include "bench/screen_bench.h"
#include "client/testing/arena_road.h"
#include "client/testing/quest_ways.h"
#include "frame/tutorial/help_pages.h"

namespace velden {
namespace {

class ListBench : public ScreenBench<Road> {
 public:
  void TestBody() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    HelpPages::MarkAsSeen(EnumTutorialFirstViewScene::QUEST_ORDER);
    MeasureOpening("home to the orders", "_questOrderButton", "遊び方");
    MeasureScrolling("the orders", "_scroll");
    app->stage.PressBack();
    WaitFor("_questOrderButton");
    OpenMenu();
    MeasureOpening("the menu to the friends", "_friendListButton", "検索");
    MeasureScrolling("the friends", "_verticalController");
    app->stage.PressBack();
    MeasureOpening("the menu to the rankings", "_btnRanking", "グループ");
    MeasureScrolling("the rankings", "_verticalController");
  }
};

class ArenaListBench : public ScreenBench<ArenaRoad> {
 public:
  void TestBody() override {
    StartInArena([](SandboxPlayer& player) { AddAllScores(player, 20'000); });
    CloseExplanation();
    Touch("_seasonPassButton");
    Touch("閉じる");  // it has a page of its own
    WaitFor("_detailButton");
    app->stage.Wait(1);
    app->stage.PressBack();
    MeasureOpening("the arena to the season pass", "_seasonPassButton", "_detailButton");
    app->stage.PressBack();
    MeasureOpening("the arena to its ranking", "_rankingButton", "_rankingRewardButton");
  }
};

class ResultBench : public ScreenBench<QuestWays> {
 public:
  void TestBody() override {
    for (const char* what : {"a battle's end to its result", "again"}) {
      StartAs(SeasonedPlayer);
      ArriveAtHome();
      TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");
      StartOpenedQuest();
      FightBattle();
      Print(what, TimeArrival([this] { StepAndDraw(); }, [this] { return IsTouchable("BattleResult/_skipButton"); }));
      PageThroughResult();
    }
  }
};

}  // namespace
}  // namespace velden

int main() {
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  velden::ListBench().TestBody();
  velden::ArenaListBench().TestBody();
  velden::ResultBench().TestBody();
}
