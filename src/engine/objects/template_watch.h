// For tools that want to know which templates are in use.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

class GameObject;

// Called with the path of each file that an object is made from, before the object is built.
Event<const String&, GameObject&>& OnTemplateUsed();

}  // namespace velden
