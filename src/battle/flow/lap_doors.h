// What a battle asks of the auto laps around it.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/callback.h"
#include "engine/values/door.h"
#include "engine/values/string.h"

namespace velden {

class Component;
class GameObject;

struct LapQuestion {
  String buttonLabel = "バトル開始";
  String arenaCostLabel = "挑戦可能回数";
  Action<> ok = {}, cancel = {}, closed = {};
  Action<Ptr<GameObject>> opened = {};  // gets the window
};

// Asks for how many laps the current quest shall be repeated, after the help page the first time. The answer is
// VeldenManager's AutoLapNumLimit. Nothing is called back once `owner` has gone.
//
//   AskForLaps(this, {.ok = [this] { Start(); }, .cancel = [this] { SwitchBack(); }});
inline constinit Door<void(Ptr<Component> owner, LapQuestion question)> AskForLaps;

inline constinit Door<void()> RaiseLapOverlay;  // a lap begins
inline constinit Door<bool()> IsLapSummaryOpen;

}  // namespace velden
