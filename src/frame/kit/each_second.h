// Keeps up to date what a screen shows of the time left:
//
//   EachSecond(*this, [this, end] { _timeText->text = "終了まで" + Utility::RemainingTimeText(end); });
#pragma once
#include "engine/objects/component.h"

namespace velden {

// Shows it at once, and then each second while the owner's object is active. An object shows one such thing: another
// replaces it, as when a list's cell is used again, and an empty one ends it.
void EachSecond(Component& owner, Action<> show);

}  // namespace velden
