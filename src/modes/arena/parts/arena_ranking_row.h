// One of the best players of a tournament. Its template is UI/Parts/Prefab/ArenaRankingRow.
#pragma once
#include "players/ranking/parts/ranked_player.h"

namespace velden {

struct ArenaRankingEntry;

class ArenaRankingRow : public RankedPlayerRow {
 public:
  // `isAboveList`: the player's own row, which has neither a mark nor a profile there.
  void Set(const ArenaRankingEntry& entry, bool isAboveList);

 private:
  Part<TextElement> _scoreValueText{this, "_turnTextCount"};
};

}  // namespace velden
