// While it is enabled, no click reaches this element or any below it. They keep their looks, and stop touches as
// before.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class IgnoresClicks : public Component {};

}  // namespace velden
