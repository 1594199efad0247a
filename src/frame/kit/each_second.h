// Keeps a screen's display of the remaining time up to date:
//
//   EachSecond(*this, [this, end] { _timeText->text = "終了まで" + Utility::RemainingTimeText(end); });
#pragma once
#include "engine/objects/component.h"

namespace velden {

// Calls `show` at once, then every second while the owner's object is active. Each object has only one: a new call
// replaces the old one, as when a list reuses a cell, and an empty `show` stops it.
void EachSecond(Component& owner, Action<> show);

}  // namespace velden
