// The arena's top: the tournament, the leagues, and the ways to its rankings, rewards, season pass, gacha and missions.
// Once the tournament has ended, its results come first.
#pragma once
#include "frame/kit/count_badge.h"
#include "frame/scenes/scene_opening.h"
#include "modes/arena/arena_header.h"
#include "modes/arena/top/league_select.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class ArenaQuestDetail;

class BattleArenaTopController : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTop";

  Task Set(String nodeId);  // ends when it can be shown
  void Begin();             // it is in sight

  void Created() override;

 private:
  using League = EnumQuestBattleArenaDifficulty;
  Task LoadStandings();
  Task LoadPass();
  void ShowNode();
  Task ShowMissions();
  void ShowPlays() const;
  void ShowPass() const;
  League FirstLeague() const;
  String MissionTermId() const;

  // ---- ways on (arena_ways.cpp)
  Task ShowResults();
  void NoteResultsAsSeen() const;
  Task OnQuestPressed(int index);
  Task OpenDetail(int index);
  SceneOpening OpeningOnReturn() const;  // the league that is shown, and the detail that lies over it
  Task OnPlusClicked();
  Task OnRankingClicked();
  Task OnScoreRewardsClicked();
  Task OnSeasonPassClicked();
  void OnGachaClicked();
  void OnMissionsClicked();
  Task ReloadEndedTournament();

  Layout<LeagueSelect> _select{this, "_select"};
  Layout<HeldAmount> _ticketCountCtrl{this, "_ticketCountCtrl"};
  Layout<Button> _plusButton{this, "_plusButton"}, _rankingButton{this, "_rankingButton"};
  Layout<Button> _scoreRewardButton{this, "_scoreRewardButton"}, _seasonPassButton{this, "_seasonPassButton"};
  Layout<Button> _gachaButton{this, "_gachaButton"}, _missionButton{this, "_missionButton"};
  Layout<CountBadge> _missionBadgeCtrl{this, "_missionBadgeCtrl"};
  Layout<AtlasImage> _seasonIconImage{this, "_seasonIconImage"};
  Layout<TextElement> _seasonLevelText{this, "_seasonLevelText"}, _nextStartText{this, "_nextStartText"};

  String _nodeId;
  Ref<QuestNodeInfo> _node;
  std::optional<QuestPlace> _arrivalPlace;  // the quest that the player is led to, or comes from
  String _openedQuestId = "";               // the last whose detail was opened
  Ref<ArenaStandings> _standings;
  Ptr<ArenaQuestDetail> _detail;  // made for the first quest that is touched, for its party cards
};

}  // namespace velden
