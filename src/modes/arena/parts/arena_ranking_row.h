// One of the best players of a tournament. Its template is UI/Parts/Prefab/ArenaRankingRow.
#pragma once
#include "players/ranking/parts/ranked_player.h"

namespace velden {

struct ArenaRankingEntry;

// Formerly Package093Controller.
class ArenaRankingRow : public RankedPlayerRow {
 public:
  // The player's own row, above the list, has neither a mark nor a profile.
  void Set(const ArenaRankingEntry& entry, bool isAboveList);

 private:
  Layout<TextElement> _scoreValueText{this, "_scoreValueText"};  // the score
};

}  // namespace velden
