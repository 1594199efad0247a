#pragma once
#include "engine/objects/component.h"

namespace velden {

// The overlay that guides the player's finger through a screen.
// TODO: show a step's explanations: the frame, the finger, the comment box and its voice, and wait for the touch.
class TutorialController : public Component {};

}  // namespace velden
