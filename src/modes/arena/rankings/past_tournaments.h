// The past tournaments, the latest first, with the player's place among the best hundred of each. A touch opens the
// ranking. The menu and the rewards of the best hundred lead here.
#pragma once
#include "api/arena/ranking_calls.h"
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_list.h"
#include "modes/arena/rankings/answer_screen.h"

namespace velden {

struct PastTournament {
  Ref<CommonBattleArenaPastTournament> Tournament;
  Action<> Open;
};

class PastTournamentList : public VerticalListOf<PastTournament> {
  void PrepareCell(GameObject& cell) override;
};

class PastTournamentsScreen : public AnswerScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingList";
  void Initialize() override;
  void Setup() override { StartTask(Load()); }

 private:
  Task Load();
  Task OpenRanking(Ref<CommonBattleArenaPastTournament> tournament);

  Part<Button> _helpButton{this, "_helpButton"};
  Part<PastTournamentList> _list{this, "_verticalController"};
};

}  // namespace velden
