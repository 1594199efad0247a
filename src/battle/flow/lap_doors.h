// What a battle asks of the auto laps around it.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/door.h"
#include "engine/values/string.h"

namespace velden {

struct LapQuestion {
  String buttonLabel = "バトル開始";
  String arenaCostLabel = "挑戦可能回数";
};

// Asks how many laps of the current quest to play; the first time it shows the help page before. True: the player has
// decided, and the number is in the state's maxAutoLaps.
//
//   if (!co_await AskForLaps({})) co_return SwitchBack();
inline constinit Door<TaskOf<bool>(LapQuestion question)> AskForLaps;

inline constinit Door<void()> RaiseLapOverlay;  // a lap begins
inline constinit Door<bool()> IsLapSummaryOpen;

}  // namespace velden
