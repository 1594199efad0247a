// The game's day begins at five in the morning. A player who is still in the game then returns to the title.
#pragma once
#include "engine/objects/task.h"

namespace velden {

enum class FadeInOut_FADE_TIME : std::int32_t;

// Its button leads to the title. One at a time, whoever has noticed it; over when the popup has gone with its scene.
StartedTask OpenDayChangePopup(FadeInOut_FADE_TIME fadeTime);

bool HasNewDayBegun();  // since the last change of scene

// Before something is sold that a new day brings for nothing. True: it has begun, and the player hears so.
bool TellIfNewDay();

}  // namespace velden
