#include "players/ranking/ranked_player_list.h"

#include "players/ranking/parts/ranking_row.h"

namespace velden {

class RankedPlayerCell : public ListCellOf<PowerRankingEntry> {
  void ShowItem(const PowerRankingEntry& entry) override {
    auto* row = Get<PowerRankingRow>();
    row->ResetLoading();
    row->Set(entry, /*isAboveList=*/false, /*hasProfile=*/true);
  }
};
VELDEN_COMPONENT(RankedPlayerCell, "PowerRankingVerticalViewCell")
VELDEN_COMPONENT(RankedPlayerList, "PowerRankingVerticalViewController")

void RankedPlayerList::Set(const PowerRankingList& list, POWER_RANKING_TYPE type, Ptr<GameObject> opener) {
  _itemDataList.Clear();
  for (auto& entry : list.RankingInfosArray) {
    PowerRankingEntry row = list.RowOf(entry, type);
    row.LocationId = EnumLocationId::COMBAT_POWER_RANKING;
    row.Opener = opener;
    _itemDataList.Add(row);
  }
  ScrollToStart();
  RefreshItems();
}

void RankedPlayerList::ScrollTo(const String& userId) {
  for (int i = 0; i < _itemDataList.Count(); ++i)
    if (_itemDataList[i].player->UserId == userId) return ShowFromIndex(i);
}

void RankedPlayerList::PrepareCell(GameObject& cell) { cell.GetOrAdd<RankedPlayerCell>(); }

}  // namespace velden
