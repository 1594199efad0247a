// The story opens the modes: its quest's result announces them, and from then on the home screen has their doors.
#include "api/shared/content_release.h"
#include "api/tutorial/tutorial_steps.h"
#include "client/testing/quest_ways.h"

namespace velden {
namespace {

class ReleasesRoad : public QuestWays {};

TEST_F(ReleasesRoad, NothingCallsToADoorThatIsStillShut) {
  StartAs([] { return PlayerAtTutorialStep(TutorialComplete); });
  ArriveAtHome();
  EXPECT_TRUE(IsTouchable("_questButton"));
  EXPECT_FALSE(app->stage.IsShown("_questButtonInfo"));
}

TEST_F(ReleasesRoad, TheDragonsDefeatOpensTheTowerAndItsLullabyTheDisasters) {
  constexpr auto Defeat = "第2章_バトルクエスト_3_N", Lullaby = "第2章_シナリオクエスト_第四話";
  constexpr auto Tower = "_towerRaidButtonForHome", Disaster = "_dodevoDidivaDisasterInfoButton";
  StartAs([&] {
    SandboxPlayer player = SeasonedPlayer();
    player.quests.RemoveAll([&](auto& cleared) { return cleared->id == Defeat || cleared->id == Lullaby; });
    player.contentViews.RemoveAll(
        [](auto& view) { return view->ContentReleaseId == "龍天災" || view->ContentReleaseId == "vude"; });
    return player;
  });
  ArriveAtHome();
  EXPECT_FALSE(app->stage.IsShown(Tower) || app->stage.IsShown(Disaster));

  auto hearOf = [&](const char* title, const char* picture) {
    WaitUntil([&] {
      if (app->stage.IsShown(title)) return IsTouchable("OK");
      for (const char* next : {"閉じる", "_btnSkip", "_okButton", "BattleResult/_skipButton"})
        if (IsTouchable(next)) app->stage.Tap(next);
      return false;
    });
    Look(picture);
    Touch("OK");
    Touch("クエスト一覧");
    WaitForList();
    Touch("_homeButton");
    SettleAtHome();
  };
  TouchQuest(EnumQuestCategory::STORY_QUEST, Defeat);
  StartOpenedQuest();
  FightBattle();
  WaitForScene("QuestResult");
  hearOf("塔解放！", "release_tower");
  EXPECT_TRUE(IsTouchable(Tower));
  EXPECT_FALSE(app->stage.IsShown(Disaster));

  TouchQuest(EnumQuestCategory::STORY_QUEST, Lullaby);
  Touch("ストーリーを読む");
  Touch("skipButton");
  Touch("_button1");
  hearOf("龍天災解放！", "release_disaster");
  EXPECT_TRUE(IsTouchable(Disaster));
  Look("home_with_all_modes");
  Touch(Tower);
  WaitForScene("Tower");
}

}  // namespace
}  // namespace velden
