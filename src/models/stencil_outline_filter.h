#pragma once
#include "engine/objects/component.h"

namespace velden {

// Draws outlines around the models that its camera sees.
class StencilOutlineFilter : public Component {};

}  // namespace velden
