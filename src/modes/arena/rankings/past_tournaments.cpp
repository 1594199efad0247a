#include "modes/arena/rankings/past_tournaments.h"

#include "api/arena/arena_request.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/arena/arena_quests.h"
#include "master/rows_or_none.h"
#include "modes/arena/arena_howto.h"
#include "modes/arena/rankings/top_hundred.h"
#include "players/ranking/parts/rank_medal.h"
#include "sound/se.h"

namespace velden {

class PastTournamentCell : public ListCellOf<PastTournament> {
 public:
  void Created() override {
    OnClick(_button, [this] { _open(); });
  }

 private:
  void ShowItem(const PastTournament& past) override {
    const CommonBattleArenaPastTournament& tournament = *past.Tournament;
    _open = past.Open;
    _dateText->text = MonthText("{0}年{1}月 開催", tournament.StartDate);
    auto row = RowOf<MasterQuestBattleArenaNode>(tournament.NodeId);
    _titleText->text = row ? row->DisplayName : "";
    _rankRoot->SetActive(tournament.MyRank);
    _rankMedal->Set(tournament.MyRank);
  }

  Part<TextElement> _dateText{this, "_dateText"}, _titleText{this, "_titleText"};
  Part<GameObject> _rankRoot{this, "_rankRoot"};
  Part<RankMedal> _rankMedal{this, "_rankMedal"};
  Part<Button> _button{this, "_button"};
  Action<> _open;
};
VELDEN_COMPONENT(PastTournamentCell, "BattleArenaTopRankingListVerticalViewCell")
VELDEN_COMPONENT(PastTournamentList, "BattleArenaTopRankingListVerticalViewController")
VELDEN_COMPONENT(PastTournamentsScreen, "BattleArenaTopRankingListController")

void PastTournamentList::PrepareCell(GameObject& cell) { cell.GetOrAdd<PastTournamentCell>(); }

void PastTournamentsScreen::Initialize() {
  OnClick(_helpButton, [] { ArenaHowTo::ExplainTopRanking(); });
}

Task PastTournamentsScreen::Load() {
  auto past = co_await SendOrClose(ArenaRequest::PastTournaments());
  if (!past) co_return;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  past->PastTournamentsArray.Sort([](auto& a, auto& b) { return a->StartDate > b->StartDate; });
  auto rows = List<PastTournament>::Empty();
  for (auto& tournament : past->PastTournamentsArray)
    rows.Add({tournament, Guard(this, [this, tournament] { StartTask(OpenRanking(tournament)); })});
  _list->Set(rows);
}

Task PastTournamentsScreen::OpenRanking(Ref<CommonBattleArenaPastTournament> tournament) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<TopHundredScreen> ranking(TopHundredScreen::PREFAB, {.opener = &gameObject()});
  ranking->Open(tournament->NodeId, tournament->StartDate);
  co_await ranking.Closed();
}

}  // namespace velden
