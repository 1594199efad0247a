#include "players/rows/user_row.h"

#include "api/shared/other_player.h"
#include "engine/objects/templates.h"
#include "players/friends/friend_manager.h"

namespace velden {

VELDEN_COMPONENT(UserRow)

void UserRow::SetInfo(const FriendInfo& info) {
  ShowPlayer(PlayerOfRow::In(info.OtherUser), {.location = info.LocationId,
                                               .hasProfile = info.IsDipsProfButton,
                                               .profile = {.opener = info.Opener},
                                               .changed = info.OnChangeAction});
  appear();
}

void UserRow::ShowRelation(std::uint32_t relation) {
  _friendIcon.Load(_imgFriendIcon, FriendManager::GetFriendIconPath(relation));
}

}  // namespace velden
