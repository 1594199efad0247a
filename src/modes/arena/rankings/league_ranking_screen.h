// The player's place in his league of a tournament: as a pyramid, and as points to the next rank.
#pragma once
#include "api/arena/ranking_calls.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/arena/rankings/answer_screen.h"
#include "players/ranking/parts/ranking_pyramid.h"

namespace velden {

class LeagueRankingScreen : public AnswerScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaRanking";
  Ref<OutputQuestBattleArenaRankingMyRank> result =
      New<OutputQuestBattleArenaRankingMyRank>();  // as the servers tell it
  void Open(const String& nodeId) { StartTask(Load(nodeId)); }
  void Initialize() override;

 private:
  Task Load(String nodeId);
  void SetResult(const OutputQuestBattleArenaRankingMyRank& answer);
  void Show();
  void ShowScores(bool isCounting, bool isFinal) const;
  Task OnRankingRewardButtonClicked();
  Task OnTopRankingRewardButtonClicked();

  Part<AtlasImage> _leagueImage{this, "_leagueImage"}, _leagueBackground{this, "_leagueBgImage"};
  Part<TextElement> _leagueTitle{this, "_leagueTitle"}, _questTitle{this, "_questTitle"};
  Part<RankingPyramid> _rankingPyramid{this, "pyramidView"};
  Part<GameObject> _scoreInfoRoot{this, "_scoreInfoRoot"}, _noScoreInfoRoot{this, "_noScoreInfoRoot"};
  Part<TextElement> _myScoreText{this, "_myScoreText"}, _nextScoreText{this, "_nextScoreText"};
  Part<TextElement> _missingScoreText{this, "_diffScoreText"};
  Part<TextElement> _noScoreMessageText{this, "_noScoreMessageText"};
  Part<TextElement> _noScoreDescriptionText{this, "_noScoreDescriptionText"};
  Part<Button> _rankingRewardButton{this, "_rankingRewardButton"};
  Part<Button> _topRankingRewardButton{this, "_topRankingRewardButton"};
  LatestSprite _emblem, _background;

  String _nodeId;
};

}  // namespace velden
