// Tells the layout checks of the tests that an overlap is meant: "components": {"MayOverlap": {}}.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// This element and all below it may lie over or under other controls and beyond the screen's edge, and its texts may
// run out of their rectangles.
class MayOverlap : public Component {};

}  // namespace velden
