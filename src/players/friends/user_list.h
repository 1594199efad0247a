// The scrolling list of players, on the friends' screen and in the history of likes.
#pragma once
#include "frame/lists/vertical_list.h"
#include "players/friends/listed_players.h"

namespace velden {

class UserList : public VerticalListOf<PlayerEntry> {
 public:
  // Shows the list from its top. Each row is a copy of `pattern`, with a player of its own.
  void Set(const List<Ref<CommonOtherSummary>>& users, const PlayerEntry& pattern);

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
