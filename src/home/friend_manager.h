// Whom the player follows, and who follows him.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class FriendManager : public SingletonSceneComponent<FriendManager> {};

}  // namespace velden
