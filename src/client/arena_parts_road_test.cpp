// The arena's parts by themselves: scores, their rewards, missions, and the pyramid that it shares with the tower.
#include <gmock/gmock.h>

#include "api/quest/arena_battle.h"
#include "api/shared/item.h"
#include "battle/terms/arena_mission_list.h"
#include "client/testing/parts_road.h"
#include "master/arena/arena_quests.h"
#include "master/enums/items.h"
#include "modes/arena/parts/league_rows.h"
#include "modes/arena/parts/scores.h"
#include "players/ranking/parts/ranking_pyramid.h"
#include "state/quest/quest_data.h"

namespace velden {
namespace {

using testing::Contains;
using testing::Not;
using enum MissionJudge::VERDICT;

class ArenaPartsRoad : public PartsRoad {
 protected:
  static Ref<CommonBattleArenaScoreInfo> ScoreOf(std::uint32_t total, int lines = 4) {
    auto score = New<CommonBattleArenaScoreInfo>(total);
    score->ScoreDetailListArray = Array<Ref<CommonBattleArenaScoreDetail>>::OfLength(lines);
    const CommonBattleArenaScoreDetail details[] = {{4, 1200}, {123456, 12345}, {999999, 0, true}, {3, 12345}, {}};
    for (int i = 0; i < lines; ++i) score->ScoreDetailListArray[i] = New<CommonBattleArenaScoreDetail>(details[i]);
    return score;
  }
  static Ref<ArenaMissionLine> Mission(const char* name, std::uint32_t rate, MissionJudge::VERDICT judgement = OPEN) {
    return New<ArenaMissionLine>(name, name, EnumQuestMissionType{}, rate, judgement);
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(ArenaPartsRoad, AScoreShowsItsLinesAndWhatItHasEarned) {
  auto& score = AddPart<ScoreDetail>("ScoreDetail");
  score.Set(ScoreOf(987654321), /*hidesZero=*/true);
  auto& total = AddPart<TotalScore>("TotalScore");
  total.Set(1234567, 1, 3, /*hidesZero=*/false);
  total.ShowClassName("金獅子級");
  auto& reward = AddPart<ScoreReward>("ScoreReward");
  auto items = Array<Ref<CommonAllItem>>::OfLength(6);  // one more than there are cells
  for (auto& item : items)
    item = New<CommonAllItem>(static_cast<std::uint32_t>(EnumItemType::MISC), "tavrin_snack", 30u);
  reward.Set(250000, items);
  app->stage.Wait(0.5);
  Look("arena_scores");
  EXPECT_EQ(TextOf("_lines3/_score"), "123");
  EXPECT_TRUE(IsShown("_limit"));
  EXPECT_EQ(TextOf("_rankText"), "33.4");
  EXPECT_EQ(TextOf("ScoreReward/_titleText"), "ハイスコア合計250000pt達成報酬");

  score.Set(ScoreOf(7, 5), /*hidesZero=*/true);
  EXPECT_EQ(TextOf("ScoreDetail/_scoreText/value"), "7");
  EXPECT_EQ(TextOf("_lines3/_score"), "123") << "more lines than there are: they stay";
  score.Set(ScoreOf(0), /*hidesZero=*/false);
  EXPECT_EQ(TextOf("ScoreDetail/_scoreText/value"), "0");

  score.Set(ScoreOf(0), /*hidesZero=*/true);
  total.Set(0, 0, 0, /*hidesZero=*/true);
  Look("arena_no_score");
  EXPECT_EQ(TextOf("_lines0/_value"), "---");
  EXPECT_EQ(TextOf("_lines3/_score"), "---");
  EXPECT_THAT(Texts(), Not(Contains("+")));
  EXPECT_FALSE(IsShown("_limit"));
  EXPECT_EQ(TextOf("TotalScore/_scoreText"), "--------");
  EXPECT_FALSE(IsShown("_rankingClassRoot"));
}

TEST_F(ArenaPartsRoad, ARaidsScoreShowsItsRankOnceTheTopIsReached) {
  TowerCommon::RaidScoreInfo info{"銀竜級", 1230, 40500, 500, 9876543, 2, "", 300, 15000, 5000};
  AddPart<ScoreDetail>("ScoreDetail").ShowRaid(info);
  auto& total = AddPart<TotalScore>("TotalScore");
  TowerCommon::state->_towerTopFloor = 100;
  TowerCommon::state->Floor = 100;
  total.ShowRaid(info);
  EXPECT_EQ(TextOf("_lines1/_score"), "150");
  EXPECT_EQ(TextOf("_rankText"), "頂に到達後");
  TowerCommon::state->Floor = 101;
  total.ShowRaid(info);
  EXPECT_EQ(TextOf("_rankText"), "12.3");
  EXPECT_EQ(TextOf("_rankingClassText"), "銀竜級");
}

TEST_F(ArenaPartsRoad, MissionsAddUpAsTheyAreCleared) {
  auto& missions = AddPart<ArenaMissionList>("ArenaMissionList");
  missions.Set({Mission("5ターン以内に勝利する", 10), Mission("弱点を突いた攻撃でとどめをさす", 20, SUCCESS),
                Mission("だれも戦闘不能にならない", 30), Mission("", 40)},
               /*isBeforeBattle=*/false);
  missions.SetVerdict(1, SUCCESS, /*isAnimated=*/false);
  EXPECT_EQ(TextOf("_txtBlockScore/value"), "20");
  missions.SetVerdict(0, SUCCESS, /*isAnimated=*/true);
  missions.SetVerdict(2, FAILURE, /*isAnimated=*/true);
  missions.SetVerdict(4, SUCCESS, /*isAnimated=*/true);  // there is no such mission
  missions.SetVerdict(-1, SUCCESS, /*isAnimated=*/true);
  EXPECT_EQ(TextOf("_txtBlockScore/value"), "30");
  EXPECT_FALSE(IsShown("_missionArray4"));
  app->stage.Wait(0.5);
  Look("arena_missions_judged");

  missions.Set({Mission("5ターン以内に勝利する", 10), Mission("全部", 20), Mission("全部", 20), Mission("全部", 20),
                Mission("全部", 20), Mission("一つ多い", 20)},
               /*isBeforeBattle=*/true);
  Look("arena_missions_ahead");
  EXPECT_FALSE(IsShown("_bonusBlockObject"));
  missions.Set(nullptr, /*isBeforeBattle=*/true);
  EXPECT_FALSE(IsShown("_txtBlockObject"));
}

TEST_F(ArenaPartsRoad, LeaguesShowWhatWasReachedThere) {
  using enum EnumQuestBattleArenaDifficulty;
  auto& row = AddPart<LeagueRankRow>("LeagueRankRow");
  row.Set(BEGINNER, 1999, 12, 98765);
  auto& named = AddPart<NamedLeagueRankRow>("NamedLeagueRankRow");
  named.Set(HIGHER, 1, 30, 123456789);
  auto& change = AddPart<LeagueRankChange>("LeagueRankChange");
  change.Set(MIDDLE, 1999, 1);
  Look("arena_league_rows");
  EXPECT_EQ(TextOf("_leagueNameText"), "上級リーグ");
  EXPECT_EQ(TextOf("_leagueBeforeRankText"), "1999位");
  EXPECT_EQ(TextOf("LeagueRankChange/Emblem/_leagueRankText"), "1");

  row.Set(NONE, 0, 12, 98765);
  named.Set(NONE, 0, 12, 98765);
  change.Set(NONE, 0, 0);
  Look("arena_league_rows_none");
  EXPECT_EQ(TextOf("LeagueRankRow/Rank/_leagueRankText"), "------位");
  EXPECT_EQ(TextOf("LeagueRankRow/Figures/_turnCountText/value"), "---");
  EXPECT_EQ(TextOf("LeagueRankChange/Emblem/_leagueRankText"), "------");
}

TEST_F(ArenaPartsRoad, ThePyramidMarksThePlayersPlaceAndTheNextGoal) {
  auto& pyramid = AddPart<RankingPyramid>("RankingPyramid");
  auto placeOf = [&](const char* mark) { return 1 - app->stage.Find(mark).transform.anchorMin.y; };
  PyramidContent info{.ClassTopShares = {100, 1000, 5000, 10000},
                      .PlayerRank = 15,
                      .MyTopShare = 1500,
                      .TargetTopShare = 1000,
                      .RankClassName = "つむじ風の守り手"};
  pyramid.Set(info);
  Look("ranking_pyramid");
  EXPECT_EQ(TextOf("_playerRankText"), "15%");
  EXPECT_EQ(TextOf("_targetRankText"), "10%");
  EXPECT_FLOAT_EQ(placeOf("_playerRankObject"), 2.125f / 4);
  EXPECT_FLOAT_EQ(placeOf("_targetRankObject"), 2.f / 4);

  info.MyTopShare = 50;
  info.TargetTopShare = 0;
  pyramid.Set(info);
  Look("ranking_pyramid_top");
  EXPECT_FLOAT_EQ(placeOf("_playerRankObject"), 0.5f / 4);
  EXPECT_FALSE(IsShown("_targetRankObject"));

  info.ClassTopShares = {15, 10000};
  info.MyTopShare = 10000;
  pyramid.Set(info);
  Look("ranking_pyramid_last");
  EXPECT_EQ(TextOf("_rankTextList0"), "0.2%");
  EXPECT_FALSE(IsShown("_rankTextList2"));

  info.PlayerRank = 0;
  pyramid.Set(info);
  EXPECT_FALSE(IsShown("_playerRankObject"));
  pyramid.Set({});
  Look("ranking_pyramid_none");
}

}  // namespace
}  // namespace velden
