// A player's row in the rankings by combat power. Its template is UI/Parts/Prefab/PowerRankingRow.
#pragma once
#include "players/ranking/parts/ranked_player.h"
#include "players/ranking/power_ranking_entries.h"

namespace velden {

class PowerRankingRow : public RankedPlayerRow {
 public:
  // The player's own row, above the list, has neither a mark nor a profile.
  void Set(const PowerRankingEntry& entry, bool isAboveList, bool hasProfile);
};

}  // namespace velden
