#include "players/friends/user_list.h"

#include "api/shared/other_player.h"
#include "players/rows/user_row.h"

namespace velden {

class UserCell : public ListCellOf<PlayerEntry> {
  void ShowItem(const PlayerEntry& info) override {
    auto* row = Get<UserRow>();
    row->ResetLoading();
    row->Set(info);
  }
};
VELDEN_COMPONENT(UserCell, "FriendVerticalViewCell")
VELDEN_COMPONENT(UserList, "FriendListVerticalViewController")

void UserList::Set(const List<Ref<CommonOtherSummary>>& users, const PlayerEntry& pattern) {
  _itemDataList.Clear();
  for (auto& user : users) {
    _itemDataList.Add(pattern);
    _itemDataList[_itemDataList.Count() - 1].OtherUser = user;
  }
  ScrollToStart();
  RefreshItems();
}

void UserList::PrepareCell(GameObject& cell) { cell.GetOrAdd<UserCell>(); }

}  // namespace velden
