// How the parts wire their buttons: an action replaces all earlier ones, and an empty one leaves the button without
// effect.
#pragma once
#include "engine/values/callback.h"

namespace velden {

class LongPressButton;

void ReplaceAction(Event<>& event, Action<> action);

// The action runs once the hold animation beside the button (animations/press_and_hold) has played to its end.
void SetButtonLongPressAction(LongPressButton& button, Action<> action);

}  // namespace velden
