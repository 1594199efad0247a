// Where the arena's top leads.
#include "api/arena/arena_request.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "basics/kept_objects.h"
#include "economy/recovery/add_plays_modal.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/detail/arena_quest_detail_screen.h"
#include "modes/arena/pass/season_pass_screen.h"
#include "modes/arena/rankings/league_ranking_screen.h"
#include "modes/arena/rankings/league_rewards.h"
#include "modes/arena/rankings/top_hundred.h"
#include "modes/arena/rankings/tournament_end_screen.h"
#include "modes/arena/top/arena_screen.h"
#include "modes/arena/tournament_end.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_nodes.h"
#include "storage/records/mode_records.h"

namespace velden {

// ---- after the end

// If the player hasn't taken part, or his standings couldn't be fetched, he sees only the ranking.
Task ArenaScreen::ShowResults() {
  auto& standings = _standings->ByLeague;
  int leagueIndex = static_cast<int>(_standings->HighestOpenLeague) - 1;
  if (leagueIndex >= 0 && leagueIndex < standings.Count() && BattleArenaCommon::HasTakenPart(*_node)) {
    MarkResultsAsSeen();
    SubScreen<TournamentEndScreen> final(TournamentEndScreen::PREFAB, {.opener = &gameObject(), .hidesFooter = true});
    final->Set(_node, *standings[leagueIndex]);
    co_await final.Closed();
  }
  SubScreen<TopHundredModal> top(TopHundredModal::PREFAB);
  top->Open(_nodeId);
  co_await top.Closed();
}

void ArenaScreen::MarkResultsAsSeen() const {
  if (!BattleArenaCommon::AreResultsOut(_nodeId)) return;
  BattleArenaLocalData marks;
  marks.Load();
  if (marks.SetRankingSeen(true)) marks.Save();
  FooterMenu::Instance()->RefreshButtons();
}

Task ArenaScreen::ReloadEndedTournament() {
  co_await TellTournamentHasEnded();
  {
    LoadingHold loading;
    co_await WebRequestManager::RunInOrder({QuestRequest::Lists()}).IgnoringResult();
  }
  LoadScene(this, SceneName::BattleArena);
}

// ---- a quest

Task ArenaScreen::OnQuestPressed(int questIndex) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!_node->IsOpenNode())
    co_await ReloadEndedTournament();
  else if (_node->HasCountedPlays() && !_node->NodeInfo->PlaysLeft)
    co_await OnPlusClicked();
  else
    co_await OpenDetail(questIndex);
}

Task ArenaScreen::OpenDetail(int questIndex) {
  LoadingHold loading;
  auto best = co_await Send(ArenaRequest::BestScore(_nodeId, _node->CommonQuestInfos[questIndex]->MasterQuestId));
  loading.Release();
  if (!best) co_return;
  if (!_detail) _detail = Templates::Create<ArenaQuestDetailScreen>(ArenaQuestDetailScreen::PREFAB);
  _openedQuestId = _node->CommonQuestInfos[questIndex]->MasterQuestId;
  co_await _detail->Show(_node, best->ScoreInfo, questIndex);

  // Unless the quest list was fetched again, the rows stay where the player has scrolled them.
  if (!_node->IsOpenNode() || BattleArenaCommon::FindTournament(_nodeId) != _node) co_return ShowNode();
  ShowPlays();
  _select->ColorRecommendedPower();
}

// ---- its buttons

Task ArenaScreen::OnPlusClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (co_await OfferToAddPlays(_node)) ShowNode();
}

Task ArenaScreen::OnRankingClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!_node->IsOpenNode()) co_return co_await ShowResults();
  SubScreen<LeagueRankingScreen> ranking(LeagueRankingScreen::PREFAB, {.opener = &gameObject()});
  ranking->Open(_nodeId);
  auto mine = co_await ranking.Result();
  _select->UpdateRank(mine.Rank, mine.RankingMax, static_cast<League>(mine.Difficulty));
}

Task ArenaScreen::OnScoreRewardsClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<LeagueScoreRewardsScreen> rewards(LeagueScoreRewardsScreen::PREFAB, {.opener = &gameObject()});
  rewards->Open(_nodeId, _standings, _select->SelectedLeague());
  co_await rewards.Closed();
}

Task ArenaScreen::OnSeasonPassClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SeasonPassScreen> pass(SeasonPassScreen::PREFAB, {.opener = &gameObject()});
  co_await pass.Closed();
  ShowPass();
}

void ArenaScreen::OnGachaClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::Gacha, {.gachaId = _node->NodeInfo->GachaId, .isInHistory = true});
}

void ArenaScreen::OnMissionsClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::GameMission, {.selected = MissionTermId(), .isInHistory = true});
}

}  // namespace velden
