// Marks a rider's model as one that stands at home.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class HomeCharacter : public Component {};

}  // namespace velden
