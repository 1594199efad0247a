// What the pages of the old option screen share. Only the gallery shows them.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// Creates the page with its "BgCanvas" and its "UICanvas" above `order`. Null: its template is missing.
GameObject* OpenOldPage(const String& path, std::int32_t order);
void LeaveOldPage(GameObject& page);  // by its back button

}  // namespace velden
