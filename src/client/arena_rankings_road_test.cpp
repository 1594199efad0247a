// The arena's rankings: the player's place and its rewards, the end of a tournament, and the best hundred.
#include <gmock/gmock.h>

#include "api/arena/ranking_calls.h"
#include "api/shared/item.h"
#include "client/testing/arena_road.h"
#include "engine/app/finder.h"
#include "master/arena/arena_quests.h"
#include "master/enums/items.h"
#include "modes/arena/rankings/top_hundred.h"
#include "net/codec/codec.h"
#include "sandbox/player/other_players.h"
#include "sound/audio_access.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

class ArenaRankingsRoad : public ArenaRoad {
 protected:
  static constexpr std::uint32_t AmongTheBest = 30'000, OutOfTheBest = 20'000;  // in each quest of the highest league
  static constexpr auto Later = 4'000'000'000u;

  void ComeAWeekLater() {
    StartDaysLater(7);
    ArriveAtHome();
    OpenArena();
  }
  void Back() {
    PressBack();
    Settle();
  }
  template <class Output>
  void AnswerWith(const std::string& call, const Ref<Output>& answer) {
    app->server.On("api/quest/battle_arena/ranking/" + call,
                   [answer](const FakeCall&) { return FakeAnswer{.body = Encode(answer)}; });
  }
  bool IsMarked(int row) const { return Row(row).FindDeep("_imgFocus")->activeInHierarchy(); }
  static MasterQuestBattleArenaNodeRecord& Tournament() {
    return *MasterQuestBattleArenaNode::Instance().Get(TournamentNode);
  }
};

TEST_F(ArenaRankingsRoad, TheRankingLeadsToItsRewardsAndToThoseOfTheBest) {
  StartInArena([](auto& player) { AddAllScores(player, OutOfTheBest); });
  CloseExplanation();
  Touch("_rankingButton");
  WaitFor("_rankingRewardButton");
  Look("arena_ranking");
  EXPECT_EQ(TextOf("BattleArenaRanking/_titleText"), "上級リーグランキング");
  EXPECT_EQ(TextOf("_myScoreText/value"), "60000");
  std::uint32_t next = sandbox::NextRankScore(60'000, sandbox::League::HIGHER);
  EXPECT_EQ(TextOf("_nextScoreText/value"), ToText(next));
  EXPECT_EQ(TextOf("_diffScoreText/value"), ToText(next - 60'000));
  EXPECT_EQ(TextOf("_playerRankText"), "20.7%") << "413th of 2,000";

  Touch("_rankingRewardButton");
  WaitFor("_leagueTabs");
  Look("arena_ranking_rewards");
  EXPECT_FALSE(app->stage.IsShown("初級")) << "a league without a ranking has no rewards for it";
  Touch("中級");
  Settle();
  auto& sounds = Audio::RequestedSounds();
  EXPECT_EQ(sounds[sounds.Count() - 2] + sounds[sounds.Count() - 1], "SeSystemRequest 5SeSystemRequest 6");
  Look("arena_ranking_rewards_of_another_league");
  EXPECT_FALSE(app->stage.IsShown("_imgFocus")) << "his class is one of the highest league";
  Back();

  Touch("_topRankingRewardButton");
  WaitFor("_pastButton");
  Look("arena_top_rewards");
  Touch("_pastButton");
  WaitFor("_verticalController");
  Settle();
  Look("arena_past_rankings");
  Back();
  WaitFor("_pastButton");
  Back();
  WaitFor("_rankingRewardButton");
  Back();
  WaitFor("Quest0");
}

// The first of 1,000 players is at 0.1%, and the last player of a class at the end of its range.
TEST_F(ArenaRankingsRoad, ClassesAreListedFromTheBestWhateverTheirOrder) {
  StartInArena([](auto& player) { AddAllScores(player, OutOfTheBest); });
  CloseExplanation();
  AnswerWith("my_rank", New<OutputQuestBattleArenaRankingMyRank>(3u, 1000u, 10u, 7u, 0u));
  auto snack = New<CommonAllItem>(static_cast<std::uint32_t>(EnumItemType::MISC), "tavrin_snack", 3u);
  auto band = [&](std::uint32_t upper, std::uint32_t lower, int items) {
    auto content = New<CommonBattleArenaRankRewards>(upper, lower);
    content->RewardListArray = Array<Ref<CommonAllItem>>::OfLength(items);
    for (auto& item : content->RewardListArray) item = snack;
    return content;
  };
  auto rewards = New<OutputQuestBattleArenaRankingReward>();
  auto league = New<CommonBattleArenaLeagueRewards>(3u);
  league->RankingRewardListArray = {band(100, 10000, 11), band(0, 10, 1), band(50, 100, 6), band(10, 50, 0)};
  rewards->RankingLeagueRewardInfoArray = {league};
  rewards->RankingTopRewardInfo = New<CommonBattleArenaTopRewards>();
  rewards->RankingTopRewardInfo->RewardListArray = Array<Ref<CommonAllItem>>::Empty();
  AnswerWith("reward", rewards);

  Touch("_rankingButton");
  WaitFor("_rankingRewardButton");
  EXPECT_EQ(TextOf("_playerRankText"), "1%");
  EXPECT_EQ(TextOf("_nextScoreText/value"), "--------") << "there is nobody above";
  Touch("_rankingRewardButton");
  WaitFor("_leagueTabs");
  Settle();
  Look("arena_ranking_rewards_many");
  EXPECT_EQ(TextInRow(0, "_blockTitleText"), "嵐　上位0.1%～0.1%報酬");
  EXPECT_EQ(TextInRow(1, "_blockTitleText"), "嵐　上位0.6%～1%報酬") << "the one without rewards is left out";
  EXPECT_TRUE(IsMarked(1));
  EXPECT_FALSE(IsMarked(0) || IsMarked(2)) << "the end of a class belongs to it";
  EXPECT_FALSE(app->stage.IsShown("中級"));
  Back();

  Touch("_topRankingRewardButton");
  WaitFor("_pastButton");
  EXPECT_FALSE(app->stage.IsShown("_emblemThumbnail"));
  Back();
  WaitFor("_rankingRewardButton");
  Back();
  WaitFor("Quest0");
  EXPECT_THAT(TextOf("_leagueRankText").str(), testing::EndsWith("上位1%")) << "the top knows the new rank";
}

TEST_F(ArenaRankingsRoad, WithoutARankedScoreNoPlaceIsMarked) {
  StartInArena([](auto& player) { AddBestScores(player, {"arena_beginner_1"}, 3000); });
  CloseExplanation();
  Touch("_rankingButton");
  WaitFor("_rankingRewardButton");
  Look("arena_ranking_without_score");
  EXPECT_EQ(TextOf("BattleArenaRanking/_titleText"), "中級リーグランキング") << "the first that is ranked";
  EXPECT_TRUE(app->stage.IsShown("ランキング対象のスコアはありません"));
  EXPECT_FALSE(app->stage.IsShown("_playerRankObject"));
  Touch("_rankingRewardButton");
  WaitFor("_leagueTabs");
  Settle();
  EXPECT_FALSE(app->stage.IsShown("_imgFocus"));
  Back();
  Back();
  WaitFor("Quest0");

  Touch("_scoreRewardButton");
  WaitFor("_leagueTabs");
  Settle();
  Look("arena_score_rewards");
  EXPECT_EQ(TextOf("_verticalController"), "ハイスコア合計20000pt達成報酬");
  EXPECT_EQ(FindShown(app->stage.world, "_getObj").size(), 1u) << "for 3000";
  Touch("上級");
  Settle();
  Look("arena_score_rewards_higher");
  Back();
  WaitFor("Quest0");

  Tournament().RankingStart = Later;
  Touch("_rankingButton");
  WaitFor("_rankingRewardButton");
  Look("arena_ranking_counting");
  EXPECT_TRUE(app->stage.IsShown("現在、ランキングを集計中です"));
}

TEST_F(ArenaRankingsRoad, TheEndTellsOnesPlaceAndCelebratesTheBestOnce) {
  StartInArena([](auto& player) { AddAllScores(player, AmongTheBest); });
  CloseExplanation();
  ComeAWeekLater();
  WaitFor("_closeButton");
  Look("arena_final");
  EXPECT_TRUE(app->stage.IsShown("_playerRankObject"));
  EXPECT_FALSE(app->stage.IsShown("_targetRankObject")) << "there is nothing left to reach";
  StartDaysLater(0);  // the app is closed before the best hundred are shown
  ArriveAtHome();
  OpenArena();
  Touch("_closeButton");
  app->stage.WaitUntil([&] { return app->stage.IsShown("自分の順位"); });
  app->stage.PressBack();  // in haste: the window stays until he has been celebrated
  WaitFor("Top100CelebrationModal/_buttonClose");
  Settle();
  Look("arena_celebration");
  Touch("Top100CelebrationModal/_buttonClose");
  WaitForRows();
  Look("arena_top_hundred");
  std::uint32_t rank = sandbox::ArenaRankOf(3 * AmongTheBest, sandbox::League::HIGHER);
  EXPECT_EQ(TextOf("_arenaRankingRow/_rankText"), ToText(rank));
  Touch("自分の順位");
  Settle();
  int own = static_cast<int>(rank) - 1;
  EXPECT_TRUE(IsMarked(own));
  EXPECT_FALSE(IsControlShownInRow(own, "_likeToggleButton"));
  Look("arena_top_hundred_own");

  TouchInRow(own + 1, "_followToggleButton");
  TouchInRow(own + 1, "_profileButton");
  WaitUntil([&] { return app->stage.IsShown("_kickButton"); });
  Settle();
  Back();
  WaitForRows();
  EXPECT_TRUE(IsOnInRow(own + 1, "_followToggleButton"));
  Touch("閉じる");
  WaitFor("_rankingButton");

  StartDaysLater(0);
  ArriveAtHome();
  OpenArena();
  WaitFor("_rankingButton");
  Settle();
  EXPECT_FALSE(app->stage.IsShown("BattleArenaFinal")) << "it comes by itself once";
  Touch("_rankingButton");
  Touch("_closeButton");
  WaitForRows();
  EXPECT_FALSE(app->stage.IsShown("Top100CelebrationModal"));
  Back();
  WaitFor("_rankingButton");

  StartDaysLater(5);
  ArriveAtHome();
  OpenArena();
  CloseExplanation();
  EXPECT_EQ(TextOf("BattleArenaTop/_titleText"), "熾火の輪の大会");
  EXPECT_EQ(TextOf("_highScoreText"), "--------") << "the next month begins anew";
  BattleArenaLocalData marks;
  marks.Load();
  EXPECT_FALSE(marks.hasSeenRanking || marks.hasSeenTopRanking);
}

TEST_F(ArenaRankingsRoad, TheEndWaitsForTheCountAndSparesUnrankedLeagues) {
  StartInArena(AddBeginnerScores);
  CloseExplanation();
  ComeAWeekLater();
  WaitFor("_closeButton");
  Tournament().RankingResultStart = Later;
  StartDaysLater(0);
  ArriveAtHome();
  Tournament().RankingResultStart = Later;
  OpenArena();
  WaitFor("_closeButton");
  Look("arena_final_counting");
  EXPECT_FALSE(app->stage.IsShown("_battleArenaRankingPyramidView"));

  app->server.game.Change([](auto& player) {
    player.arenas.Clear();
    AddBestScores(player, {"arena_beginner_1"}, 3000);
  });
  StartDaysLater(0);
  ArriveAtHome();
  OpenArena();
  WaitFor("_closeButton");
  Look("arena_final_unranked");
  EXPECT_FALSE(app->stage.IsShown("_rankingClassRoot"));
  Back();
  WaitForRows();
  Look("arena_top_hundred_without_him");
  EXPECT_FALSE(app->stage.IsShown("自分の順位"));
  Touch("閉じる");
  WaitFor("_rankingButton");

  app->server.game.Change([](auto& player) { player.arenas.Clear(); });
  StartDaysLater(0);
  ArriveAtHome();
  OpenArena();
  WaitFor("_rankingButton");
  Settle();
  EXPECT_FALSE(app->stage.IsShown("BattleArenaFinal")) << "he has no part in it";
  Touch("_rankingButton");
  WaitForRows();
}

TEST_F(ArenaRankingsRoad, TheMenuShowsThePastTournaments) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](auto& player) {
    AddAllScores(player, AmongTheBest);
    player.meetsOddPlayers = true;
  });
  StartDaysLater(7);
  ArriveAtHome();
  OpenMenu();
  Touch("歴代の英偉百騎");
  WaitFor("_helpButton");
  Settle();
  Look("arena_past_rankings_from_menu");
  EXPECT_EQ(TextOf("_verticalController"), "2026年9月 開催") << "the latest first";
  list = "BattleArenaTopRanking/_verticalController";
  Touch("はじまりの風の大会");
  Touch("Top100CelebrationModal/_buttonClose");
  WaitForRows();
  Look("arena_past_ranking");
  EXPECT_TRUE(IsControlShownInRow(2, "_profileButton")) << "a player without an emblem";
  TouchInRow(3, "_profileButton");  // a player without a tag
  WaitUntil([&] { return app->stage.IsShown("_kickButton"); });
  Settle();
  Back();
  WaitForRows();
  Back();
  WaitFor("はじまりの風の大会");
  Touch("_helpButton");
  app->stage.Wait(1);
  app->stage.PressBack();
  Settle();
  ReturnToMenu();

  auto none = New<OutputQuestBattleArenaRankingTopList>();
  none->PastTournamentsArray = Array<Ref<CommonBattleArenaPastTournament>>::Empty();
  AnswerWith("top_list", none);
  Touch("歴代の英偉百騎");
  WaitFor("過去のランキングはありません");
  Look("arena_past_rankings_empty");
  ReturnToMenu();
}

TEST_F(ArenaRankingsRoad, EachFailedCallLeadsBackToWhereOneWas) {
  StartInArena([](auto& player) { AddAllScores(player, OutOfTheBest); });
  CloseExplanation();
  auto failing = [&](const char* call, const char* button, const char* back) {
    SCOPED_TRACE(call);
    BreakCall(std::string("quest/battle_arena/ranking/") + call);
    Touch(button);
    Touch("OK");
    WaitFor(back);
    MendCall(std::string("quest/battle_arena/ranking/") + call);
  };
  failing("my_rank", "_rankingButton", "Quest0");
  failing("norma_reward", "_scoreRewardButton", "Quest0");
  Touch("_rankingButton");
  WaitFor("_rankingRewardButton");
  failing("reward", "_rankingRewardButton", "_rankingRewardButton");
  failing("reward", "_topRankingRewardButton", "_rankingRewardButton");
  Touch("_topRankingRewardButton");
  WaitFor("_pastButton");
  failing("top_list", "_pastButton", "_pastButton");
  Touch("_pastButton");
  failing("top", "月舞の大会", "月舞の大会");
  Back();
  Back();
  Back();
  WaitFor("Quest0");

  StartDaysLater(7);
  ArriveAtHome();
  BreakCall("quest/battle_arena/ranking/top");
  OpenArena();
  Touch("_closeButton");
  Touch("OK");
  WaitFor("_rankingButton");

  StartDaysLater(0);
  ArriveAtHome();
  BreakCall("quest/battle_arena/ranking/header");
  OpenArena();
  Touch("OK");
  Touch("閉じる");  // the best hundred, whose call failed before
  WaitFor("_rankingButton");
}

TEST_F(ArenaRankingsRoad, ATournamentIsNamedByItsMonthInUniversalTime) {
  constexpr std::uint64_t October = 1'790'812'800;
  EXPECT_EQ(MonthText("{0}年{1}月 開催", October), "2026年10月 開催");
  EXPECT_EQ(MonthText("{0} {1}月", October - 1), "2026 9月");
}

}  // namespace
}  // namespace velden
