// While it is enabled, this element and everything below it ignore clicks. They look the same, and still stop touches.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class IgnoresClicks : public Component {};

}  // namespace velden
