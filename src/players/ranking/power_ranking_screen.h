// The rankings by combat power: of all players, of the player's group in this period or the last one, and of friends.
//
//   SubScreen<PowerRankingScreen> ranking(PowerRankingScreen::PREFAB, {.opener = menu});
//   ranking->Open();
//   co_await ranking.Closed();
#pragma once
#include "frame/kit/pager.h"
#include "frame/kit/tab_bar.h"
#include "net/call.h"
#include "players/ranking/parts/ranking_row.h"
#include "players/ranking/power_ranking_group_header.h"
#include "players/ranking/ranked_player_list.h"

namespace velden {

class PowerRankingScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Ranking/Prefab/PowerRankingModal";

  void Open();
  void OpenGroup();  // starts with the player's group; the way back leaves the scene

 private:
  void OpenWith(PowerRankingKind type);
  void BindButtons();
  void OpenTab(PowerRankingKind type);
  Task OnOwnRankClicked();

  Task Load(PowerRankingKind type, std::uint32_t pageNo = 1);
  template <class Output>
  TaskOf<CallOutcome<Output>> SendFor(PowerRankingKind type, Call<Output> call);
  void ShowFailure(PowerRankingKind type);
  void ShowPage(const OutputCombatPowerList& answer, std::uint32_t pageNo);
  void ShowGroup(PowerRankingKind type, const Ref<OutputCombatPowerListGroup>& group);
  void Show(PowerRankingKind type, const PowerRankingList& list);
  void ShowParts();

  // The groups (power_ranking_groups.cpp).
  Task OpenGroupTab();
  void BindGroupHeader();
  void ShowWhyNotRanked();
  bool CanJoin() const;
  void NoteJoin() const;
  Task JoinCombatGroupRanking();
  Task OpenRewards();

  Part<TabBar> _tabs{this, "_tabs"};
  Part<PowerRankingGroupHeader> _groupHeader{this, "_groupHeader"};
  Part<GameObject> _myInfoRoot{this, "_myInfoRoot"}, _rankingListRoot{this, "_rankingListRoot"};
  Part<TextElement> _ownRankCaption{this, "_currentUserRanking"};  // above the player's own row
  Part<PowerRankingRow> _ownRow{this, "_powerRankingRow"};
  Part<RankedPlayerList> _view{this, "_verticalController"};
  Part<GameObject> _noRankingRoot{this, "_noRankingRoot"};
  Part<TextElement> _noRankingText{this, "_noRankingText"};
  Part<Button> _ownRankButton{this, "_ownRankButton"};  // scrolls to the player's own row
  Part<Pager> _pager{this, "_pager"};                   // for all players; the other views leave it where it is

  PowerRankingKind _currentRankingTab = PowerRankingKind::ALL;  // the ranking that `_list` is of
  PowerRankingList _list;
  Ref<OutputCombatPowerListGroup> _group;  // the last one shown
};

}  // namespace velden
