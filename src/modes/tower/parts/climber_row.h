// One of the first who passed a tower's top, or a place that nobody has taken yet. Its template is
// UI/Parts/Prefab/ClimberRow.
#pragma once
#include "players/ranking/parts/rank_medal.h"
#include "players/rows/player_row.h"

namespace velden {

struct ClimberPlace;

class ClimberRow : public PlayerRow {
 public:
  void Set(const Ref<ClimberPlace>& climber, bool marksOwn);  // `marksOwn`: the player's own row has a frame

 private:
  Part<GameObject> _takenPlace{this, "_blockInfo01"}, _freePlace{this, "_blockInfo02"};
  Part<RankMedal> _rankMedal{this, "_rankMedal"};
  Part<TextElement> _climbedAtText{this, "_clearTimeText"};
  Part<GameObject> _focusFrame{this, "_imgFocus"};
};

}  // namespace velden
