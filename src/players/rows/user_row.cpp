#include "players/rows/user_row.h"

#include "api/shared/other_player.h"
#include "engine/objects/templates.h"
#include "players/friends/friend_manager.h"
#include "state/relations.h"

namespace velden {

VELDEN_COMPONENT(UserRow)

void UserRow::Set(const PlayerEntry& info) {
  ShowPlayer(PlayerOfRow::From(info.OtherUser),
             {.location = info.LocationId, .hasProfile = info.HasProfileButton, .profile = {.opener = info.Opener}});
  FadeIn();
}

void UserRow::ShowRelation() {
  _friendIcon.Load(_friendIconImage, FriendManager::RelationIconPath(Relations::Of(userId())));
}

}  // namespace velden
