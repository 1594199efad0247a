// The game's day begins at five in the morning. A player who is still in the game then returns to the title.
#pragma once
#include "engine/objects/task.h"

namespace velden {

Started OpenDayChangePopup(Action<> toTitle);  // over when the popup has gone with its scene

// Before something is sold that a new day brings for nothing. True: it has begun, and the player hears so.
bool TellOfNewDay();

}  // namespace velden
