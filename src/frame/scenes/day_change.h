// The game's day begins at five in the morning. A player who is still in the game then returns to the title.
#pragma once
#include "engine/objects/task.h"

namespace velden {

enum class FadeInOut_FADE_TIME : std::int32_t;

// The popup's button leads to the title. There is only one popup at a time. The task ends when it is gone with its
// scene.
StartedTask OpenDayChangePopup(FadeInOut_FADE_TIME fadeTime);

bool HasNewDayBegun();  // since the last change of scene

// For use before selling what a new day gives for free. True: a new day has begun, and the player is told.
bool TellIfNewDay();

}  // namespace velden
