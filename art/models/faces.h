// Painted eyes and mouths. A cell is twice as wide as high; a cell of eyes holds both of them.
#pragma once

#include "model.h"

namespace figures {

// 4 by 8 cells each, in the order that the README lists.
std::shared_ptr<const Picture> RiderEyes(const Looks& looks);
std::shared_ptr<const Picture> RiderMouths();

// Two cells each, one above the other: open and shut eyes; a shut and an open mouth.
std::shared_ptr<const Picture> BeastEyes(const Looks& looks, bool isFierce);
std::shared_ptr<const Picture> BeastMouths(const Looks& looks, bool isFierce);

}  // namespace figures
