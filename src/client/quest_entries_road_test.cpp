// The ways into the quest scene other than the footer's: announcements, other scenes and the tutorial's steps.
#include <gmock/gmock.h>

#include "api/quest/quest_list.h"
#include "api/shared/content_release.h"
#include "basics/utility.h"
#include "client/testing/quest_ways.h"
#include "frame/input/input_locks.h"
#include "quest/lists/category_select_screen.h"
#include "quest/map/world_map.h"
#include "sound/audio.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class QuestEntriesRoad : public QuestWays {
 protected:
  using enum EnumQuestCategory;

  void WaitToSee(const char* target) {
    WaitUntil([=, this] { return app->stage.IsShown(target); }, 10);
  }
  void Back() {
    app->stage.PressBack();
    app->stage.Wait(0.6);
  }
  bool IsShown(const char* target) const { return app->stage.IsShown(target); }
};

TEST_F(QuestEntriesRoad, ATournamentThatBeginsOrEndsIsSeenOnTheOpenMap) {
  constexpr auto Arena = "_eventSelectButtonList0";
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  auto& tournament = *BattleArenaCommon::ListedTournament()->NodeInfo;
  tournament.StartDate = Utility::GetServerTimeNow() + 20;
  OpenQuestMap();
  EXPECT_FALSE(IsShown(Arena));
  WaitFor(Arena);
  tournament.EndDate = tournament.ResultsEndDate = Utility::GetServerTimeNow();
  app->stage.Wait(2);
  EXPECT_FALSE(IsShown(Arena));
}

TEST_F(QuestEntriesRoad, TheEventsAreAnnouncedThenExplainedOnce) {
  StartAs(SeasonedPlayer);
  auto& views = app->server.game.player.contentViews;
  views.RemoveAll([](auto& view) { return view->ContentReleaseId == "イベントクエスト"; });
  EnterHome();
  Touch("はい");
  WaitToSee("期間限定のクエスト");
  Look("quest_events_explained");
  app->server.On("api/content/view", [this](const FakeCall& call) {
    FakeAnswer answer = app->server.Answer(call);
    answer.delay = 3;
    return answer;
  });
  Touch("PopupWithImage/_buttonClose");
  app->stage.Wait(0.5);
  EXPECT_EQ(CountCalls("api/content"), 2);
  EXPECT_EQ(VeldenManager::state->contentRelease["イベントクエスト"], 2u)
      << "read, though the servers haven't answered";

  WaitUntil([&] { return !IsShown("_skipButton") && IsTouchable("Category0"); });
  auto& carousel = app->stage.Get<HorizontalScrollView>("_carousel");
  int before = carousel.GetCurrentIndex();
  app->stage.Wait(5);
  EXPECT_EQ(carousel.GetCurrentIndex(), before + 1) << "it moves on by itself";

  Back();
  OpenCategories(EVENT_QUEST);
  EXPECT_FALSE(IsShown("期間限定のクエスト"));
}

TEST_F(QuestEntriesRoad, TheMapFliesToItsChaptersAreaAndFollowsTheStrip) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  Touch("クエスト");
  WaitToSee("WorldMap");
  auto& map = app->stage.Get<WorldMap>("WorldMap");
  Audio::RequestedSounds().Clear();
  app->stage.Wait(0.5);
  EXPECT_TRUE(map.IsMoving() && TouchCover::IsUp());
  EXPECT_FALSE(IsShown("風の谷カゼノ") || IsShown("Storm"));
  WaitFor("デイリー");
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 101"));
  EXPECT_TRUE(IsShown("風の谷カゼノ") && IsShown("Storm"));

  for (int shift = 0; shift < 2; ++shift) {
    Touch("RightButton");
    app->stage.Wait(0.6);
  }
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 7"));
  EXPECT_TRUE(map.IsMoving());
  EXPECT_TRUE(IsShown("_areaThumbnailList1") && !IsShown("_areaThumbnailList0"));
  Touch("LeftButton");
  app->stage.Wait(1);
  Look("quest_map_with_modes");
}

TEST_F(QuestEntriesRoad, ADifficultyIsGoneToWhileAnotherWaits) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  ForgetStoryNews();
  Touch("クエスト");
  Touch("OK");  // a chapter comes first
  Touch("はい");
  WaitForList();
  EXPECT_TRUE(IsShown("草原のぷるり"));

  Touch("_homeButton");
  SettleAtHome();
  Touch("クエスト");
  WaitFor("いいえ");
  app->stage.Wait(0.3);
  EXPECT_THAT(app->stage.Texts(), Contains(HasSubstr("第2章の\n「Hard」")));
  Touch("いいえ");
  OpenChapter(1);
}

TEST_F(QuestEntriesRoad, ANodeLeadsToItsShopAndItsGacha) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenQuestMap();
  auto node = QuestLookups::FindListedNode(EnumQuestListTabType::EVENT, EVENT_QUEST, "kazami_hunt", false);
  node->NodeInfo->GachaId = "gacha_travel";
  GoToQuest(EVENT_QUEST, "kazami_hunt_normal");
  Look("quest_shop_and_gacha");
  Touch("QuestSelect/_shopButton");
  WaitFor("ShopMainModal/_buttonClose");
  EXPECT_TRUE(IsShown("ガチャチケット"));
  Touch("ShopMainModal/_buttonClose");
  Touch("QuestSelect/_gachaButton");
  WaitFor("チケットガチャ");  // of the banner that the node names
  app->stage.PressBack();
  WaitForList();
  EXPECT_TRUE(IsShown("羽を追いかけて"));
}

}  // namespace
}  // namespace velden
