// The first thing that the arena's top shows after a tournament: that scores are being counted, later the player's
// place in his league. For a league without a ranking, it shows only the score.
#pragma once
#include "frame/sprites/latest_sprite.h"
#include "modes/arena/arena_header.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/parts/scores.h"
#include "players/ranking/parts/ranking_pyramid.h"

namespace velden {

// The card with the score.
class FinalScoreCard : public Component {
 public:
  void Set(const ArenaStanding& mine);

 private:
  Part<AtlasImage> _leagueImage{this, "_leagueImage"};
  Part<TotalScore> _score{this, "_score"};
  LatestSprite _emblem;
};

class TournamentEndScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaFinal";
  void Set(const Ref<QuestNodeInfo>& node, const ArenaStanding& mine);
  void Created() override;

 private:
  Part<FinalScoreCard> _unrankedScoreCard{this, "_battleArenaFinalRankingController"};
  Part<RankingPyramid> _finalPyramid{this, "_battleArenaRankingPyramidView"};
  Part<GameObject> _countingRoot{this, "_countingRoot"};
  Part<Button> _closeButton{this, "_closeButton"};
};

}  // namespace velden
