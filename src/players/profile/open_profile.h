// Opens a player's profile over whatever lists him, and waits for it: the player's own, or another's.
//
//   co_await OpenProfile(user->UserId, {.opener = screen});
#pragma once
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"

namespace velden {

struct ProfileOptions {
  Ptr<GameObject> opener = {};  // out of sight meanwhile
};

// One that can't be loaded closes by itself.
Task OpenProfile(String userId, ProfileOptions options = {});

void CloseProfile(Component& profile);  // what the way back of either does

}  // namespace velden
