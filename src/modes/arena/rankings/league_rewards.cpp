#include "modes/arena/rankings/league_rewards.h"

#include "api/arena/arena_request.h"
#include "api/quest/battle_rewards.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/values/find_by_id.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/league_style.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"

namespace velden {

VELDEN_COMPONENT(LeagueRankingRewardsScreen, "CanvasBattleArenaRankingRewardController")
VELDEN_COMPONENT(LeagueScoreRewardsScreen, "CanvasBattleArenaRewardController")

using League = EnumQuestBattleArenaDifficulty;

namespace {

constexpr int LeagueCount = 3;

League LeagueOf(int tab) { return static_cast<League>(tab + 1); }

template <class Info>
Ref<Info> RecordOf(const Sequence<Ref<Info>>& records, League league) {  // null: none
  return FindById(records, &Info::Difficulty, static_cast<std::uint32_t>(league));
}

League GivenOrOwn(League given, std::uint32_t own) {
  return std::max(given == League::NONE ? static_cast<League>(own) : given, League::BEGINNER);
}

void SortBestFirst(const CommonBattleArenaLeagueRewards& record) {
  record.RankingRewardListArray.Sort([](auto& a, auto& b) { return a->RankLower < b->RankLower; });
}
void SortBestFirst(const CommonBattleArenaLeagueScoreRewards& record) {
  record.NormaRewardListArray.Sort([](auto& a, auto& b) { return a->Score > b->Score; });
}

}  // namespace

void LeagueRewardsScreen::Initialize() {
  _leagueTabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    if (_repeatsOpeningSound) PlaySe(Se::SND_SYSTEM_INFOMENU);
    ShowLeague(LeagueOf(tab));
  }));
}

Task LeagueRewardsScreen::Load(String nodeId, League wanted) {
  auto row = RowOf<MasterQuestBattleArenaNode>(nodeId);
  _questTitle->text = row ? row->DisplayName : "";
  if (!co_await Fetch(nodeId)) co_return;

  League shown = League::NONE;  // the first from `wanted` on that has rewards, or else the last below it
  for (int tab = 0; tab < LeagueCount; ++tab) {
    bool hasRewards = RowsOf(LeagueOf(tab)).Count();
    _leagueTabs->Tab(tab).gameObject().SetActive(hasRewards);
    if (hasRewards && shown < wanted) shown = LeagueOf(tab);
  }
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  if (shown != League::NONE) _leagueTabs->Tab(static_cast<int>(shown) - 1).SetIsOnWithoutNotify(true);
  ShowLeague(shown);
}

void LeagueRewardsScreen::ShowLeague(League league) {
  const LeagueStyle& style = LeagueStyle::Of(league);
  _leagueText->text = String(style.name) + "報酬";
  _emblem.Load(_leagueImage, style.icon);
  _background.Load(_leagueBackground, style.background);
  _list->Set(RowsOf(league));
}

// ---- for the ranking

void LeagueRankingRewardsScreen::Open(const String& nodeId, const OutputQuestBattleArenaRankingMyRank& mine,
                                      League league) {
  _myLeague = static_cast<League>(mine.Difficulty);
  _myTopShare = AreRanksPublic(nodeId) && mine.Rank ? Utility::RankPerTenThousand(mine.Rank, mine.RankingMax) : 0;
  _nodeId = nodeId;
  _repeatsOpeningSound = true;
  StartTask(Load(nodeId, GivenOrOwn(league, mine.Difficulty)));
}

TaskOf<bool> LeagueRankingRewardsScreen::Fetch(String nodeId) {
  auto rewards = co_await SendOrClose(ArenaRequest::RankingRewards(nodeId));
  if (!rewards) co_return false;
  _rewards = rewards->RankingLeagueRewardInfoArray;
  for (auto& record : _rewards) SortBestFirst(*record);
  co_return true;
}

List<RankingRewardInfo> LeagueRankingRewardsScreen::RowsOf(League league) const {
  auto rows = List<RankingRewardInfo>::Empty();
  auto record = RecordOf(_rewards, league);
  if (!record) return rows;
  for (auto& band : record->RankingRewardListArray) {
    bool isMine = league == _myLeague && band->RankUpper < _myTopShare && _myTopShare <= band->RankLower;
    String name = BattleArenaCommon::GetRankingClassName(_nodeId, league, band->RankLower);
    if (!name.IsNullOrEmpty()) name += "　";
    rows.Add({.Title = Format("{0}{1}報酬", name, TopShareText(band->RankUpper, band->RankLower)),
              .IsMyRank = isMine,
              .HasCrown = true,
              .RowIndex = rows.Count(),
              .ItemList = band->RewardListArray});
  }
  rows.RemoveAll([](auto& row) { return !row.ItemList.Length(); });
  return rows;
}

// ---- for the sum of the best scores

void LeagueScoreRewardsScreen::Open(const String& nodeId, const Ref<ArenaStandings>& standings, League league) {
  _standings = standings;
  StartTask(Load(nodeId, GivenOrOwn(league, standings->HighestOpenLeague)));
}

TaskOf<bool> LeagueScoreRewardsScreen::Fetch(String nodeId) {
  auto rewards = co_await SendOrClose(ArenaRequest::ScoreRewards(nodeId));
  if (!rewards) co_return false;
  _rewards = rewards->ScoreRewardsByLeagueArray;
  for (auto& record : _rewards) SortBestFirst(*record);
  co_return true;
}

List<RankingRewardInfo> LeagueScoreRewardsScreen::RowsOf(League league) const {
  auto rows = List<RankingRewardInfo>::Empty();
  auto record = RecordOf(_rewards, league);
  if (!record) return rows;
  auto mine = RecordOf(_standings->ByLeague, league);
  for (auto& step : record->NormaRewardListArray)
    rows.Add({.Title = Format("ハイスコア合計{0}pt達成報酬", step->Score),
              .IsReceived = mine && mine->Score >= step->Score,
              .RowIndex = rows.Count(),
              .ItemList = step->RewardListArray});
  rows.RemoveAll([](auto& row) { return !row.ItemList.Length(); });
  return rows;
}

}  // namespace velden
