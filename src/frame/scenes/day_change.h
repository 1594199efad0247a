// The game's day begins at five in the morning. Whoever plays on is led back to the title.
#pragma once
#include "engine/values/callback.h"

namespace velden {

void OpenDayChangePopup(Action<> toTitle);

}  // namespace velden
