// Opens the picker for the tag that is shown at home, from the menu and from the profile.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// Takes the place of `opener` and of the header. The picker stores the choice.
Task PickFavoriteTag(Ptr<GameObject> opener);

}  // namespace velden
