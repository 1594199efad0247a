// The arena's top: the tournament, the leagues, and the ways to its rankings, rewards, season pass, gacha and missions.
// Once the tournament has ended, its results come first.
#pragma once
#include "frame/kit/count_badge.h"
#include "frame/scenes/scene_opening.h"
#include "modes/arena/arena_header.h"
#include "modes/arena/top/league_panel.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class ArenaQuestDetailScreen;

class ArenaScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTop";

  Task Load(String nodeId);  // ends when it can be shown
  void Begin();              // called once it can be seen

  void Created() override;

 private:
  using League = EnumQuestBattleArenaDifficulty;
  Task LoadStandings();
  Task LoadPass();
  void ShowNode();
  Task ShowMissionBadge();
  void ShowPlays() const;
  void ShowPass() const;
  League ArrivalLeague() const;
  String MissionTermId() const;

  // ---- ways on (arena_ways.cpp)
  Task ShowResults();
  void MarkResultsAsSeen() const;
  Task OnQuestPressed(int questIndex);
  Task OpenDetail(int questIndex);
  SceneOpening OpeningOnReturn() const;  // the league that is shown, and the detail that lies over it
  Task OnPlusClicked();
  Task OnRankingClicked();
  Task OnScoreRewardsClicked();
  Task OnSeasonPassClicked();
  void OnGachaClicked();
  void OnMissionsClicked();
  Task ReloadEndedTournament();

  Part<LeaguePanel> _select{this, "_select"};
  Part<HeldAmount> _playsLeft{this, "_ticketCountCtrl"};
  Part<Button> _plusButton{this, "_plusButton"}, _rankingButton{this, "_rankingButton"};
  Part<Button> _scoreRewardButton{this, "_scoreRewardButton"}, _seasonPassButton{this, "_seasonPassButton"};
  Part<Button> _gachaButton{this, "_gachaButton"}, _missionButton{this, "_missionButton"};
  Part<CountBadge> _missionBadge{this, "_missionBadgeCtrl"};
  Part<AtlasImage> _seasonIconImage{this, "_seasonIconImage"};
  Part<TextElement> _seasonLevelText{this, "_seasonLevelText"}, _nextStartText{this, "_nextStartText"};

  String _nodeId;
  Ref<QuestNodeInfo> _node;
  std::optional<QuestPlace> _arrivalPlace;  // the quest that the player is led to, or comes from
  String _openedQuestId = "";               // the last whose detail was opened
  Ref<ArenaStandings> _standings;
  Ptr<ArenaQuestDetailScreen> _detail;  // made for the first quest that is touched, for its party cards
};

}  // namespace velden
