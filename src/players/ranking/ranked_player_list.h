// The scrolling list of a ranking.
#pragma once
#include "frame/lists/vertical_list.h"
#include "players/ranking/power_ranking_entries.h"

namespace velden {

class RankedPlayerList : public VerticalListOf<PowerRankingEntry> {
 public:
  void Set(const PowerRankingList& list, PowerRankingKind type, Ptr<GameObject> opener);  // from the top
  void ScrollTo(const String& userId);  // does nothing if he has no row

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
