// What the pages of the old option screen share. Only the gallery shows them.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// Null: its template is missing.
GameObject* OpenOldPage(const String& path);
void LeaveOldPage(GameObject& page);  // by its back button

}  // namespace velden
