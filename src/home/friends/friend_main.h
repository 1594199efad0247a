// The screen of the player's friends.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// TODO: the lists of follows and followers, and the search.
class FriendMainController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Friend/Prefab/FriendMain";
};

}  // namespace velden
