// The way to the picker of the tag that stands at home, from the menu and from the profile.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// In place of `opener` and of the header. The picker stores what was chosen.
Task PickFavoriteTag(Ptr<GameObject> opener);

}  // namespace velden
