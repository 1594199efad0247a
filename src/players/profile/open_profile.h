// Opens the player's own profile or another player's, and waits until it is closed.
//
//   co_await OpenProfile(user->UserId, {.opener = screen});
#pragma once
#include "engine/objects/game_object.h"
#include "engine/objects/task.h"

namespace velden {

struct ProfileOptions {
  Ptr<GameObject> opener = {};  // hidden meanwhile
};

// A profile that can't be loaded closes by itself.
Task OpenProfile(String userId, ProfileOptions options = {});

void CloseProfile(Component& profile);  // does the same as the way back of either profile

}  // namespace velden
