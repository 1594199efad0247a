// Tells the layout checks of the tests that an overlap is meant: "components": {"MayOverlap": {}}.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// This element and everything below it may overlap other controls and extend beyond the screen, and their texts may run
// out of their rectangles.
class MayOverlap : public Component {};

}  // namespace velden
