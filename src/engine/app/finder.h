// Finds elements as somebody looking at the screen would name them.
#pragma once
#include <vector>

#include "engine/objects/world.h"

namespace velden {

// By name ("OK"), by a name somewhere below another ("Popup/OK"), or by the text it shows. Finds only active elements.
std::vector<GameObject*> FindShown(const World& world, const String& name);

// Why a touch on the object's middle doesn't reach the object. Null: it does.
String WhyNoTouch(const GameObject& object);

}  // namespace velden
