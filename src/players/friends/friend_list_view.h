// The scrolling list of players, on the friends' screen and in the history of likes.
#pragma once
#include "frame/lists/vertical_view.h"
#include "players/friends/listed_players.h"

namespace velden {

class FriendListVerticalViewController : public VerticalViewController<PlayerEntry> {
 public:
  // From the top. `look` says how and where each row is shown; its own player counts for nothing.
  void Set(const List<Ref<CommonOtherSummary>>& users, const PlayerEntry& look);

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
