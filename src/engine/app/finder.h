// Finds elements as somebody looking at the screen would name them.
#pragma once
#include <vector>

#include "engine/objects/world.h"

namespace velden {

// Finds active elements by name ("OK"), by a name somewhere below another ("Popup/OK"), or else by the text they show.
std::vector<GameObject*> FindShown(const World& world, const String& name);

// Why a touch on the object's middle doesn't reach the object. Null: it does.
String WhyNoTouch(const GameObject& object);

}  // namespace velden
