// The rankings by combat power: all players, friends, and the player's group from joining to its rewards.
#include "api/box/presents.h"
#include "api/ranking/combat_power.h"
#include "client/testing/players_road.h"
#include "frame/lists/unloaded_list.h"
#include "sandbox/player/other_players.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using namespace sandbox;

class RankingRoad : public PlayersRoad {  // begins on a Monday
 protected:
  RankingRoad() { StartAs(SeasonedPlayer); }
  void OpenRanking() {
    ArriveAtHome();
    OpenMenu();
    Touch("_btnRanking");
    WaitForRows();
  }
  void OpenGroup() {
    OpenRanking();
    Touch("グループ");
    Settle();
  }
  void Join() {
    OpenGroup();
    Touch("参加");
    WaitForRows();
  }
  void BecomeWeak() {
    app->server.game.Change([](SandboxPlayer& who) {
      for (auto& rider : who.riders) rider->level = rider->maxLevel = 1;
      for (auto& tavrin : who.tavrins) tavrin->level = tavrin->maxLevel = 1;
      who.accessories.Clear();
      who.bestPower = 0;
    });
  }

  String TextOf(const char* element) const { return app->stage.TextOf(element); }
  String OwnRank() const { return app->stage.TextOf("_powerRankingRow/_rankText"); }
  int PresentsOfRanking() {
    int count = 0;
    for (auto& present : PlayerOnServer().presents) count += present->Message.Contains("グループランキング");
    return count;
  }
};

TEST_F(RankingRoad, PagesLeadThroughTheThousandBest) {
  OpenRanking();
  Look("ranking_top");
  EXPECT_EQ(PlayerNameInRow(0), NameOf(PlayerNo{1}));
  EXPECT_EQ(TextOf("_lastPageText"), "10");
  EXPECT_FALSE(IsTouchable("_previousButton"));
  std::uint32_t rank = PowerRankOf(PlayerOnServer());
  EXPECT_EQ(OwnRank(), ToText(rank));
  Touch("_nextButton");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentPageText"), "2");
  EXPECT_EQ(TextInRow(0, "_rankText"), "101");
  EXPECT_LE(app->stage.Find("_verticalController").GetInChildren<ListCell>().size(), 8u) << "for 100 rows";

  Touch("自分の順位");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentPageText"), ToText((rank - 1) / 100 + 1));
  int own = static_cast<int>((rank - 1) % 100);
  EXPECT_EQ(TextInRow(own, "_rankText"), ToText(rank));
  EXPECT_TRUE(Row(own).FindDeep("_imgFocus")->activeInHierarchy());
  EXPECT_FALSE(IsControlShownInRow(own, "_likeToggleButton"));
  Look("ranking_own");
  TouchInRow(own, "_profileButton");
  WaitFor("_userNameEditButton");
  Touch("_userNameEditButton");
  Write("_inputField", "アラシ");
  Touch("_changeButton");
  WaitUntil([&] { return TextOf("_userNameText") == "アラシ"; });
  PressBack();
  WaitForRows();
  EXPECT_EQ(PlayerNameInRow(own), "アラシ");
  EXPECT_EQ(TextOf("_powerRankingRow/_playerNameText"), "アラシ");
  String page = TextOf("_currentPageText");

  Touch("フレンド");
  WaitForRows();
  Look("ranking_friends");
  EXPECT_EQ(TextInRow(3, "_rankText"), "4") << "however far away from the thousand best";
  EXPECT_FALSE(app->stage.IsShown("_nextButton"));
  Touch("自分の順位");
  Touch("全体");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentPageText"), page);
  Touch("_lastButton");
  WaitForRows();
  EXPECT_FALSE(IsTouchable("_nextButton"));
  EXPECT_EQ(TextInRow(0, "_rankText"), "901");

  TouchInRow(0, "_followToggleButton");
  EXPECT_EQ(FollowedPlayers(PlayerOnServer()).size(), 13u);
  TouchInRow(0, "_profileButton");
  WaitFor("_emblemViewButton");
  PressBack();
  WaitForRows();
  EXPECT_TRUE(IsOnInRow(0, "_followToggleButton"));
  ReturnToMenu();
}

TEST_F(RankingRoad, WhoIsWeakIsOutOfRangeAndCannotJoin) {
  BecomeWeak();
  OpenRanking();
  Look("ranking_out_of_range");
  EXPECT_EQ(OwnRank(), "圏外");
  EXPECT_FALSE(IsTouchable("自分の順位"));
  Touch("グループ");
  Settle();
  Look("ranking_group_too_weak");
  EXPECT_EQ(TextOf("_noRankingText"), "グループランキングの参加には\n総戦力20000が必要です");
  EXPECT_FALSE(app->stage.IsShown("参加"));
  ReturnToMenu();
}

TEST_F(RankingRoad, APeriodIsJoinedFoughtAndRewardedOnce) {
  OpenGroup();
  Look("ranking_join");
  Touch("参加");
  WaitForRows();
  Look("ranking_group");
  ASSERT_EQ(PlayerOnServer().groupRankings.Count(), 1);
  EXPECT_TRUE(VeldenManager::state->groupRanking->HasJoined);
  Touch("前回順位");
  Settle();
  Look("ranking_group_not_before");
  EXPECT_EQ(TextOf("_noRankingText"), "前回のグループランキングに\n参加していません");
  Touch("今回順位");
  WaitForRows();

  Touch("報酬");
  WaitFor("_helpButton");
  app->stage.Wait(0.7);
  Look("ranking_rewards");
  EXPECT_TRUE(app->stage.IsShown("2位～10位報酬"));
  String title = TextOf("_gradeText");
  Touch("RightButton");
  app->stage.Wait(0.7);
  EXPECT_NE(TextOf("_gradeText"), title);
  Touch("_helpButton");
  app->stage.Wait(0.7);
  Look("ranking_grades");
  Touch("閉じる");
  app->stage.Wait(0.7);
  PressBack();
  WaitForRows();
  ReturnToMenu();

  StartDaysLater(3);  // the period has begun, which the player knows
  EnterHome();
  WaitFor("_partyButton");
  StartDaysLater(3);
  EnterHome();
  WaitFor("ランキングへ");
  EXPECT_TRUE(app->stage.IsShown("グループランキング最終日"));
  Touch("OK");
  WaitFor("_partyButton");
  StartDaysLater(1);
  EnterHome();
  WaitFor("閉じる");
  app->stage.Wait(0.7);
  Look("ranking_result");
  EXPECT_TRUE(app->stage.IsShown("グループランキング結果"));
  EXPECT_EQ(PresentsOfRanking(), VeldenManager::state->groupRanking->GroupRankingResultInfo->RewardsArray.Count());
  Touch("閉じる");
  WaitFor("_partyButton");
  int presents = PresentsOfRanking();

  StartDaysLater(3);
  EnterHome();
  WaitFor("ランキングへ");
  app->stage.Wait(0.7);
  Look("ranking_start");
  EXPECT_EQ(PresentsOfRanking(), presents);
  Touch("ランキングへ");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentUserRanking"), "あなたのグループ戦力ランキング順位");
  Touch("前回順位");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentUserRanking"), "前回のランキング順位");
  PressBack();
  SettleAtHome();
}

TEST_F(RankingRoad, TheOfferToJoinWaitsUntilGroupsAreExplained) {
  constexpr auto Explanation =
      "近い戦力の50人と、総戦力を競います。\nライダーやタヴリンを育てるほど、\n総戦力が上がります。";
  OpenRanking();
  LocalSaveManager::Delete("contentFirstViewTutorial.dat");
  Touch("グループ");
  WaitUntil([&] { return app->stage.IsShown(Explanation); });
  app->stage.Wait(1);
  Look("ranking_explained");
  EXPECT_FALSE(app->stage.IsShown("参加"));
  app->stage.PressBack();
  Touch("参加");
  WaitForRows();
  Touch("_helpButton");
  WaitUntil([&] { return app->stage.IsShown(Explanation); });
  app->stage.Wait(1);
  app->stage.PressBack();
  WaitForRows();
  ReturnToMenu();
}

TEST_F(RankingRoad, TheFirstStartCanOnlyBeLeftForTheRanking) {
  app->server.game.Change([](SandboxPlayer& who) {
    who.groupRankings.Add(New<GroupRanking>(Current(Period::WEEK).start + 3 * Day - 5 * 3600, 4u));
  });
  StartDaysLater(3);
  EnterHome();
  WaitFor("ランキングへ");
  EXPECT_FALSE(app->stage.IsShown("閉じる"));
  Touch("ランキングへ");
  WaitForRows();
}

TEST_F(RankingRoad, APromotionIsCelebrated) {
  app->server.game.Change([](SandboxPlayer& who) {
    TimeWindow week = Current(Period::WEEK);
    who.groupRankings.Add(New<GroupRanking>(week.start - 4 * Day, 10u));
  });
  StartDaysLater(3);
  SaveLocal(TotalCombatPowerLocalData{.resultShownForStart = PlayerOnServer().groupRankings[0]->start.at,
                                      .lastSeenGrade = 10});
  EnterHome();
  WaitFor("ランキングへ");
  app->stage.Wait(0.7);
  Look("ranking_promotion");
  EXPECT_TRUE(app->stage.IsShown("グレードアップ！"));
}

TEST_F(RankingRoad, AfterTheWindowNobodyJoins) {
  StartDaysLater(2);
  OpenGroup();
  EXPECT_EQ(TextOf("_noRankingText"), "参加受付期間は終了しました\n次回月曜からの開催をお待ち下さい");
  EXPECT_FALSE(app->stage.IsShown("参加"));
  ReturnToMenu();
}

TEST_F(RankingRoad, AFailedCallLeavesThePageAsItWas) {
  ArriveAtHome();
  OpenMenu();
  BreakCall("combat_power/list");
  Touch("_btnRanking");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown(UnloadedListText); });
  Look("ranking_failed");
  ReturnToMenu();
  MendCall("combat_power/list");
  Touch("_btnRanking");
  WaitForRows();
  BreakCall("combat_power/list");
  Touch("_nextButton");
  Touch("OK");
  WaitForRows();
  EXPECT_EQ(TextOf("_currentPageText"), "1");
  BreakCall("combat_power/list_at_me");
  Touch("自分の順位");
  Touch("OK");
  WaitForRows();
  MendCall("combat_power/list");
  Touch("_nextButton");
  WaitForRows();
  EXPECT_EQ(TextInRow(0, "_rankText"), "101") << "and no jump";

  BreakCall("friend/follows_ranking");
  Touch("フレンド");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown(UnloadedListText); });
  BreakCall("combat_power/join_group");
  Touch("グループ");
  Touch("参加");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown("グループランキングに\n参加していません"); });
  EXPECT_EQ(PlayerOnServer().groupRankings.Count(), 0);
  EXPECT_FALSE(VeldenManager::state->groupRanking->HasJoined);
  EXPECT_EQ(LoadLocal<TotalCombatPowerLocalData>()->invitationShownForStart, 0u);
  WaitFor("前回順位");  // the group was asked for once more
  BreakCall("combat_power/list_group");
  Touch("前回順位");
  Touch("OK");
  MendCall("combat_power/list_group");
  MendCall("combat_power/join_group");
  Touch("前回順位");
  Touch("今回順位");
  Touch("参加");
  WaitForRows();
  EXPECT_EQ(PlayerOnServer().groupRankings.Count(), 1);
  ReturnToMenu();
}

TEST_F(RankingRoad, WhoJoinedWithoutAnAnswerSeesHisGroup) {
  OpenGroup();
  LoseAnswer("combat_power/join_group");
  Touch("参加");
  Touch("キャンセル");
  WaitForRows();
  EXPECT_EQ(CountCalls("api/combat_power/join_group"), 1);
  Touch("報酬");
  Touch("_helpButton");
  WaitUntil([&] { return app->stage.IsShown("あなたのグレード"); });
}

TEST_F(RankingRoad, HomesButtonGlowsForAGainUntilTheGroupHasBeenSeen) {
  Join();
  VeldenManager::state->totalPowerAfterGrowth = VeldenManager::state->totalPowerBeforeGrowth + 1;
  GoByFooter("_homeButton");
  SettleAtHome();
  EXPECT_TRUE(app->stage.IsShown("_groupRankingEffect"));
  Touch("_groupRankingButton");
  WaitForRows();
  PressBack();
  SettleAtHome();
  EXPECT_FALSE(app->stage.IsShown("_groupRankingEffect"));
}

TEST_F(RankingRoad, AGroupThatDidNotComeLeadsBackHome) {
  ArriveAtHome();
  BreakCall("combat_power/list_group");
  Touch("_groupRankingButton");
  Touch("OK");
  WaitUntil([&] { return app->stage.IsShown(UnloadedListText); });
  EXPECT_FALSE(app->stage.IsShown("前回順位"));
  PressBack();
  SettleAtHome();
}

}  // namespace
}  // namespace velden
