// The scrolling list of a ranking.
#pragma once
#include "frame/lists/vertical_list.h"
#include "players/ranking/power_ranking_entries.h"

namespace velden {

class RankedPlayerList : public VerticalListOf<PowerRankingEntry> {
 public:
  void Set(const PowerRankingList& list, POWER_RANKING_TYPE type, Ptr<GameObject> opener);  // from the top
  void ScrollTo(const String& userId);  // scrolls to his row; nothing where he has none

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
