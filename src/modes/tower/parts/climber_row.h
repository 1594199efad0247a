// One of the first who passed a tower's top, or a place that nobody has taken yet. Its template is
// UI/Parts/Prefab/ClimberRow.
#pragma once
#include "players/ranking/parts/rank_medal.h"
#include "players/rows/player_row.h"

namespace velden {

struct TopClimber;

// Formerly Package170Controller.
class ClimberRow : public PlayerRow {
 public:
  void Set(const Ref<TopClimber>& climber, bool isMarked);  // the focus: on the player

 private:
  Layout<GameObject> _takenPlace{this, "_takenPlace"}, _freePlace{this, "_freePlace"};
  Layout<RankMedal> _rankMedal{this, "_rankMedal"};
  Layout<TextElement> _clearTimeText{this, "_clearTimeText"};
  Layout<GameObject> _imgFocus{this, "_imgFocus"};
};

}  // namespace velden
