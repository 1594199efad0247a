// Finds elements as somebody looking at the screen would name them.
#pragma once
#include <vector>

#include "engine/objects/world.h"

namespace velden {

// "OK", "Popup/OK" for one somewhere below a "Popup", or else a text that it shows. Only what is active is found.
std::vector<GameObject*> FindShown(const World& world, const String& name);

// Why a touch on the object's middle doesn't reach the object. Null: it does.
String WhyNoTouch(const GameObject& object);

}  // namespace velden
