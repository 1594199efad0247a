// What stands in space for a model or an effect that is missing or broken: a magenta box, and a line in the log.
#pragma once
#include "engine/objects/templates.h"

namespace velden {

GameObject* CreatePlaceholder(const String& path, GameObject* parent = nullptr);    // named as the real one would be
GameObject* CreateInSpace(const TemplateFile& file, GameObject* parent = nullptr);  // the template, or its placeholder

}  // namespace velden
