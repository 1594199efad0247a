#include "modes/arena/rankings/league_ranking_screen.h"

#include "api/arena/arena_request.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/league_style.h"
#include "modes/arena/rankings/league_rewards.h"
#include "modes/arena/rankings/top_hundred_rewards.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"

namespace velden {

VELDEN_COMPONENT(LeagueRankingScreen, "BattleArenaRankingController")

using League = EnumQuestBattleArenaDifficulty;

void LeagueRankingScreen::Initialize() {
  OnClick(_rankingRewardButton, &LeagueRankingScreen::OnRankingRewardButtonClicked);
  OnClick(_topRankingRewardButton, &LeagueRankingScreen::OnTopRankingRewardButtonClicked);
}

Task LeagueRankingScreen::Load(String nodeId) {
  _nodeId = nodeId;
  auto ownRank = co_await SendOrClose(ArenaRequest::OwnRank(nodeId));
  if (!ownRank) co_return;
  SetResult(*ownRank.answer);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  Show();
}

// If the player's league isn't ranked, the next higher one that is ranked appears instead.
void LeagueRankingScreen::SetResult(const OutputQuestBattleArenaRankingMyRank& answer) {
  *result = answer;
  std::uint32_t& league = result->Difficulty;
  league = std::max(league, static_cast<std::uint32_t>(League::BEGINNER));
  while (league < static_cast<std::uint32_t>(League::HIGHER) &&
         !BattleArenaCommon::IsLeagueRanked(_nodeId, static_cast<League>(league)))
    ++league;
}

void LeagueRankingScreen::Show() {
  auto league = static_cast<League>(result->Difficulty);
  const LeagueStyle& style = LeagueStyle::Of(league);
  _leagueTitle->text = String(style.name) + "ランキング";
  auto row = RowOf<MasterQuestBattleArenaNode>(_nodeId);
  _questTitle->text = row ? row->DisplayName : "";
  _emblem.Load(_leagueImage, style.icon);
  _background.Load(_leagueBackground, style.background);

  bool isFinal = BattleArenaCommon::AreResultsOut(_nodeId), isCounting = !AreRanksPublic(_nodeId);
  _rankingPyramid->Set(ArenaPyramidOf(_nodeId, league, isCounting ? 0 : result->Rank, result->RankingMax, isFinal));
  ShowScores(isCounting, isFinal);
}

void LeagueRankingScreen::ShowScores(bool isCounting, bool isFinal) const {
  constexpr auto None = "--------";
  std::uint32_t score = result->Score, next = isFinal ? 0 : result->NextRankScore;
  _myScoreText->text = ToText(score);
  _nextScoreText->text = next ? ToText(next) : None;
  _missingScoreText->text = next ? ToText(next - std::min(next, score)) : None;

  bool isRanked = !isCounting && result->Rank;
  _scoreInfoRoot->SetActive(isRanked);
  _noScoreInfoRoot->SetActive(!isRanked);
  _noScoreMessageText->text = isCounting ? "現在、ランキングを集計中です" : "ランキング対象のスコアはありません";
  String league = BattleArenaCommon::GetLeagueName(static_cast<League>(result->Difficulty));
  String description = Format("{0}クエストでのスコアを元に\nランキングが集計されます", league);
  _noScoreDescriptionText->text =
      BattleArenaCommon::HasRankingBegun(_nodeId)
          ? description
          : Format("闘技大会<color=stressed>\"{0}\"</color>まで進むと、\n{1}", league, description);
}

Task LeagueRankingScreen::OnRankingRewardButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<LeagueRankingRewardsScreen> rewards(LeagueRankingRewardsScreen::PREFAB, {.opener = &gameObject()});
  rewards->Open(_nodeId, *result, League::NONE);
  co_await rewards.Closed();
}

Task LeagueRankingScreen::OnTopRankingRewardButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<TopHundredRewardsScreen> rewards(TopHundredRewardsScreen::PREFAB, {.opener = &gameObject()});
  rewards->Open(_nodeId);
  co_await rewards.Closed();
}

}  // namespace velden
