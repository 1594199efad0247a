#include "players/friends/friend_list_view.h"

#include "api/shared/other_player.h"
#include "players/rows/user_row.h"

namespace velden {

class FriendCell : public ListCellOf<PlayerEntry> {
  void ShowItem(const PlayerEntry& info) override {
    auto* row = Get<UserRow>();
    row->ResetLoading();
    row->Set(info);
  }
};
VELDEN_COMPONENT(FriendCell, "FriendVerticalViewCell")
VELDEN_COMPONENT(FriendListView, "FriendListVerticalViewController")

void FriendListView::Set(const List<Ref<CommonOtherSummary>>& users, const PlayerEntry& pattern) {
  _itemDataList.Clear();
  for (auto& user : users) {
    _itemDataList.Add(pattern);
    _itemDataList[_itemDataList.Count() - 1].OtherUser = user;
  }
  ScrollToStart();
  RefreshItems();
}

void FriendListView::PrepareCell(GameObject& cell) { cell.GetOrAdd<FriendCell>(); }

}  // namespace velden
