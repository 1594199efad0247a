// The ranking by the points for defeated guardian dragons: while the tower is open, and its final result.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"
#include "players/ranking/parts/ranking_pyramid.h"
#include "state/modes/tower_pyramid_ranking_info.h"

namespace velden {

class TowerRankingBaseController : public VeldenBaseController {
 public:
  // Asks for the player's rank and shows it. False: there was no answer, and there is nothing to see.
  TaskOf<bool> Load(String nodeId);
  void Initialize() override;

 protected:
  virtual void ShowRanking() = 0;  // of _ranking
  // As the tower's dates allow: nobody's places are told while they are being counted.
  void ShowPlaces(bool isTopReached) const;

  TowerPyramidRankingInfo _ranking;
  Layout<GameObject> _scoreBlock{this, "_scoreBlock"}, _noScore{this, "_noScore"};
  Layout<TextElement> _myScore{this, "_myScore"};

 private:
  Task OpenRewards();

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<TextElement> _towerEventName{this, "_towerEventName"};
  Layout<RankingPyramid> _towerRankingPyramidView{this, "_towerRankingPyramidView"};
  Layout<GameObject> _ranksCountedNote{this, "_ranksCountedNote"};
  Layout<Button> _detailButton{this, "_detailButton"}, _rankingReward{this, "_rankingReward"};
};

class TowerRankingController : public TowerRankingBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/PointRanking";

 private:
  void ShowRanking() override;

  Layout<TextElement> _nextRankScore{this, "_nextRankScore"}, _scoreDiff{this, "_scoreDiff"};
  Layout<GameObject> _next{this, "_next"};                            // both of them, with their labels
  Layout<GameObject> _topNotReachedNote{this, "_topNotReachedNote"};  // the top floor is still ahead
};

class TowerRankingResultController : public TowerRankingBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/PointRankingFinalModal";
  void Initialize() override;

 private:
  void ShowRanking() override;

  Layout<Button> _friendsProgressButton{this, "_friendsProgressButton"};
};

}  // namespace velden
