#pragma once
#include "engine/objects/component.h"

namespace velden {

// The overlay that guides the player's finger through a screen.
class TutorialController : public Component {};

}  // namespace velden
