// The row of a player in the lists of friends and likes. Its template is UI/Parts/Prefab/UserRow.
#pragma once
#include "players/friends/listed_players.h"
#include "players/rows/player_row.h"

namespace velden {

class UserRow : public PlayerRow {
 public:
  void Set(const PlayerEntry& info);

 private:
  void ShowRelation() override;
  Part<AtlasImage> _friendIconImage{this, "_imgFriendIcon"};
  LatestSprite _friendIcon;
};

}  // namespace velden
