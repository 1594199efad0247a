// The ranking of a raid's group, opened from the tower.
#include <gmock/gmock.h>

#include "api/friend/friend_calls.h"
#include "api/tower/raid_groups.h"
#include "client/testing/road.h"
#include "frame/input/input_locks.h"
#include "frame/screens/sub_screen.h"
#include "modes/raid/ranking/raid_group_modal.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/server_side.h"
#include "state/modes/tower_common.h"

namespace velden {
namespace {

class RaidRankingRoad : public Road {
 protected:
  void StartAtTheRanking() {  // the player's group has fought since the day began
    StartAs([] {
      SandboxPlayer who = PlayerInTower(12);
      sandbox::ServerSide side;
      sandbox::MeetGroupBoss(who, *who.towers[0]);
      return who;
    });
    MarkTowerAsVisited();
    ArriveAtHome();
    Touch("_towerRaidButtonForHome");
    WaitForScene("Tower");
    WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
  }
  void Open() {
    Touch("_raidMemberBtn");
    WaitFor("_sortButton");
  }
  std::vector<RaidRankingRow*> Rows() const {
    return app->stage.Get<RaidRankingList>("_rankingVerticalController").gameObject().GetInChildren<RaidRankingRow>();
  }
  String InRow(int row, const char* element) const {
    return app->stage.TextOf(*Rows().at(row)->gameObject().FindDeep(element));
  }
};

TEST_F(RaidRankingRoad, MembersAreSortedByFiveNumbersAndLiked) {
  StartAtTheRanking();
  Open();
  Look("raid_ranking_members");
  Touch("_likeToggleButton");
  WaitUntil([this] { return !Sent<InputLikeExecute>().empty() && IsTouchable("_sortButton"); });
  EXPECT_EQ(Sent<InputLikeExecute>()[0]->Location, 0u);
  std::set<std::string> labels;
  for (int sorts = 0; sorts < 5; ++sorts) {
    labels.insert(app->stage.TextOf("_sortButton").str());
    EXPECT_EQ(app->stage.TextOf("_sortButton"), InRow(0, "_sortTypeLabel"));
    EXPECT_GE(std::stoul(InRow(0, "_sortValueText").str()), std::stoul(InRow(1, "_sortValueText").str()));
    Touch("_sortButton");
    app->stage.Wait(0.4);
  }
  EXPECT_EQ(labels.size(), 5u);
  EXPECT_EQ(app->stage.TextOf("_sortButton"), "総守護竜討伐数");
  Touch("_sortButton");
  app->stage.Wait(0.4);

  int likes = app->server.game.player.givenLikes.Count();
  BreakCall("like/execute");
  Touch("一括いいね");
  Touch("OK");
  WaitFor("_buttonClose");
  EXPECT_EQ(app->server.game.player.givenLikes.Count(), likes);
  EXPECT_TRUE(IsTouchable("一括いいね")) << "once more";
  MendCall("like/execute");
  Touch("_buttonClose");
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
  Open();
  EXPECT_EQ(app->stage.TextOf("_sortButton"), "総与ダメージ") << "as it was left";
  Touch("一括いいね");
  WaitUntil([&] { return app->server.game.player.givenLikes.Count() > likes; });
  WaitUntil([this] { return IsTouchable("_sortButton"); });
  EXPECT_FALSE(IsTouchable("一括いいね"));
  Look("raid_ranking_liked");

  Touch("攻撃記録");
  app->stage.Wait(0.5);
  Look("raid_ranking_attacks");
  Touch("順位報酬");
  app->stage.Wait(0.5);
  Look("raid_ranking_rewards");
  EXPECT_TRUE(app->stage.IsShown("1位報酬"));
  EXPECT_TRUE(app->stage.IsShown("+50%"));
  Touch("討伐目標");
  app->stage.Wait(0.5);
  Look("raid_ranking_missions");
  Touch("_buttonClose");
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
}

TEST_F(RaidRankingRoad, WithoutAnAnswerItShowsWhatIsKnown) {
  StartAtTheRanking();
  BreakCall("raid/resource");
  Touch("_raidMemberBtn");
  Touch("OK");
  WaitFor("_sortButton");
  EXPECT_FALSE(Rows().empty());
  Touch("_buttonClose");
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });

  TowerCommon::state->RaidGroups.Clear();
  TowerCommon::state->RaidBosses.Clear();
  TowerCommon::state->CurrentRaidBoss = nullptr;
  Touch("_raidMemberBtn");
  Touch("OK");
  WaitFor("_tabs");
  Look("raid_ranking_nobody");
  for (auto [tab, picture] : {std::pair("攻撃記録", "raid_ranking_no_attacks"),
                              {"順位報酬", "raid_ranking_no_rewards"},
                              {"討伐目標", "raid_ranking_none_beaten"}}) {
    Touch(tab);
    app->stage.Wait(0.5);
    Look(picture);
  }
  app->stage.PressBack();
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
  EXPECT_FALSE(TouchCover::IsUp());
}

// Nothing in the game opens this window.
TEST_F(RaidRankingRoad, ThePlacesRewardsAreExplained) {
  StartAtTheRanking();
  SubScreen<RaidRankingRewardModal> modal(RaidRankingRewardModal::PREFAB);
  modal->Open();
  WaitFor("_buttonClose");
  Look("raid_ranking_explained");
  Touch("_buttonClose");
  WaitUntil([this] { return IsTouchable("_raidMemberBtn"); });
}

}  // namespace
}  // namespace velden
