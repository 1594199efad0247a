#include "modes/tower/friends/friend_list.h"

#include "api/tower/tower.h"

namespace velden {

class TowerFriendCell : public ListCellOf<FriendProgress> {
  void ShowItem(const FriendProgress& progress) override {
    auto* row = Get<FriendProgressRow>();
    row->ResetLoading();
    row->Set(progress);
  }
};
VELDEN_COMPONENT(TowerFriendCell, "TowerFriendVerticalViewCell")
VELDEN_COMPONENT(TowerFriendList, "TowerFriendVerticalViewController")

void TowerFriendList::Set(const String& towerId, const Sequence<Ref<CommonTowerPlayerProgress>>& climbers) {
  _itemDataList.Clear();
  for (auto& climber : climbers) _itemDataList.Add({towerId, climber});
  _itemDataList.Sort([](auto& a, auto& b) { return a.Climber->Floor > b.Climber->Floor; });
  ScrollToStart();
  RefreshItems();
}

void TowerFriendList::PrepareCell(GameObject& cell) { cell.GetOrAdd<TowerFriendCell>(); }

}  // namespace velden
