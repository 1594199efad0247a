// The battle's call-ins, titles, wipes and fades, and the memory stone's performances.
// TODO: TurnCall, and the moments that name the lane BANNER; STONE_START and STONE_FIELD with the lane TIMELINE.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class BattleCalls : public ScreenPart<BattleCalls> {};

}  // namespace velden
