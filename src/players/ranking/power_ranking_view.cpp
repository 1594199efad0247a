#include "players/ranking/power_ranking_view.h"

#include "players/ranking/parts/ranking_row.h"

namespace velden {

class PowerRankingCell : public ListCellOf<PowerRankingEntry> {
  void ShowItem(const PowerRankingEntry& entry) override {
    auto* row = Get<PowerRankingRow>();
    row->ResetLoading();
    row->Set(entry, /*isAboveList=*/false, /*hasProfile=*/true);
  }
};
VELDEN_COMPONENT(PowerRankingCell, "PowerRankingVerticalViewCell")
VELDEN_COMPONENT(PowerRankingView, "PowerRankingVerticalViewController")

void PowerRankingView::Set(const PowerRankingList& list, PowerRankingKind type, Ptr<GameObject> opener) {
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

void PowerRankingView::ScrollTo(const String& userId) {
  for (int i = 0; i < _itemDataList.Count(); ++i)
    if (_itemDataList[i].player->UserId == userId) return ShowFromIndex(i);
}

void PowerRankingView::PrepareCell(GameObject& cell) { cell.GetOrAdd<PowerRankingCell>(); }

}  // namespace velden
