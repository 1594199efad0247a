// The ranking by the points for defeated guardian dragons: while the tower is open, and its final result.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"
#include "players/ranking/parts/ranking_pyramid.h"
#include "state/modes/tower_pyramid_content.h"

namespace velden {

class DefeatRankingScreen : public ScreenController {
 public:
  // Fetches the player's rank and shows it. False: there was no answer, and nothing is shown.
  TaskOf<bool> Load(String towerId);
  void Initialize() override;

 protected:
  virtual void ShowRanking() = 0;  // shows `_ranking`
  // Shows the pyramid and the score. While the ranks are being counted, only a note says so.
  void ShowPlacesOrNote(bool isTopReached) const;

  TowerPyramidContent _ranking;
  Part<GameObject> _scoreBlock{this, "_scoreDisp"}, _noScore{this, "_noScore"};
  Part<TextElement> _myScore{this, "_myScore"};

 private:
  Task OpenRewards();

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<TextElement> _towerEventName{this, "_towerEventName"};
  Part<RankingPyramid> _classPyramid{this, "_towerRankingPyramidView"};
  Part<GameObject> _ranksCountedNote{this, "_rankCounting"};
  Part<Button> _detailButton{this, "_detailButton"}, _rankingReward{this, "_rankingReward"};
};

class CurrentDefeatRankingScreen : public DefeatRankingScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/PointRanking";

 private:
  void ShowRanking() override;

  Part<TextElement> _nextRankScore{this, "_nextRankScore"}, _missingScore{this, "_scoreDiff"};
  Part<GameObject> _nextRankBlock{this, "_next"};               // both of them, with their labels
  Part<GameObject> _topNotReachedNote{this, "_unachievedObj"};  // the top floor is still ahead
};

class FinalDefeatRankingScreen : public DefeatRankingScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/PointRankingFinalModal";
  void Initialize() override;

 private:
  void ShowRanking() override;

  Part<Button> _friendsProgressButton{this, "_followUser"};
};

}  // namespace velden
