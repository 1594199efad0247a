// How far friends have come in the tower: from the climb's screen, and back.
#include <gmock/gmock.h>

#include "client/testing/road.h"
#include "frame/lists/unloaded_list.h"
#include "master/enums/items.h"
#include "modes/tower/friends/friend_list.h"
#include "state/holdings.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class TowerFriendsRoad : public Road {
 protected:
  void StartAtTheLog() {
    StartAs([] { return PlayerInTower(12); });
    MarkTowerAsVisited();
    ArriveAtHome();
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
    WaitUntil([this] { return IsTouchable("_logButton"); });
  }
  void OpenLog() {
    Touch("_logButton");
    WaitForScene("TowerLog");
    WaitUntil([this] { return IsTouchable("_towerButton"); });
  }
  GameObject& InRow(int row, const char* element) const {
    auto& list = app->stage.Get<TowerFriendList>("_verticalController");
    return *list.gameObject().GetInChildren<FriendProgressRow>().at(row)->gameObject().FindDeep(element);
  }
};

TEST_F(TowerFriendsRoad, FriendsAreListedLikedAndLeft) {
  StartAtTheLog();
  OpenLog();
  Look("tower_friend_progress");
  EXPECT_EQ(app->stage.TextOf(*InRow(0, "_floorLabel").FindDeep("value")), "105") << "the highest first";
  int likes = app->server.game.player.givenLikes.Count();
  BreakCall("like/execute");
  app->stage.Tap(InRow(0, "_likeToggleButton"));
  Touch("OK");
  MendCall("like/execute");
  WaitUntil([this] { return IsTouchable("_towerButton"); });
  EXPECT_EQ(app->server.game.player.givenLikes.Count(), likes);
  app->stage.Tap(InRow(0, "_likeToggleButton"));
  WaitUntil([&] { return app->server.game.player.givenLikes.Count() == likes + 1; });

  for (const char* door : {"_storyButton", "_friendLogButton", "_supportRequestButton", "_floorRewardButton",
                           "_contributionRewardButton"}) {
    SCOPED_TRACE(door);
    WaitUntil([&] { return IsTouchable(door); });
    Touch(door);
    WaitUntil([&] { return !IsTouchable(door); });
    Touch("_buttonClose");
    WaitUntil([&] { return IsTouchable(door); });
  }
  Touch("_towerRankingButton");
  WaitFor("_rewardButton");
  app->stage.PressBack();
  WaitUntil([this] { return IsTouchable("_towerRankingButton"); });
  Touch("SafeArea/Header/_backButton");
  WaitForScene("Tower");
}

TEST_F(TowerFriendsRoad, LoansAreThankedForOnceADay) {
  StartAs([] { return PlayerInTower(12); });
  MarkTowerAsVisited([](auto& shown) { shown.SupportRewardCheckTime = 0; });
  ArriveAtHome();
  Touch("_towerRaidButtonForHome");
  WaitFor("貸し出しのお礼");
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::CURRENCY, "クレル"),
            app->server.game.player.AmountOf(EnumItemType::CURRENCY, "クレル"));
  Touch("_buttonClose");
  WaitUntil([this] { return IsTouchable("_logButton"); });
  OpenLog();
  Touch("_towerButton");
  WaitForScene("Tower");
  WaitUntil([this] { return IsTouchable("_logButton"); });
  EXPECT_EQ(CountCalls("api/tower/rental_party/reward"), 1);
  app->stage.PressBack();  // must not lead to the log, which has led back here
  WaitForScene("Home");
}

TEST_F(TowerFriendsRoad, WithoutAnAnswerTheScreenCanBeLeft) {
  StartAtTheLog();
  BreakCall("tower/friend/progress");
  Touch("_logButton");
  WaitForScene("TowerLog");
  WaitUntil([this] { return IsTouchable("OK"); });
  Touch("OK");
  WaitUntil([this] { return IsTouchable("_towerButton"); });
  Look("tower_friends_failed");
  EXPECT_TRUE(app->stage.IsShown(UnloadedListText));
  MendCall("tower/friend/progress");
  Touch("_towerButton");
  WaitForScene("Tower");
  WaitUntil([this] { return IsTouchable("_logButton"); });
  OpenLog();
  EXPECT_TRUE(app->stage.IsShown(InRow(0, "_playerName")));
}

}  // namespace
}  // namespace velden
