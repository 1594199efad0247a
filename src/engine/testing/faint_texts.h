#pragma once
#include <string>
#include <vector>

#include "engine/values/callback.h"

namespace velden {

struct Picture;

// Finds texts whose color hardly differs from what lies behind them. Gives a line for each, with element, colors and
// contrast. Outlined and covered texts are ignored, and so are those of disabled controls. `draw` takes another picture
// of the screen: the first time while the texts are hidden, then while they have the opposite colors.
std::vector<std::string> FaintTexts(const Picture& screen, const Func<Picture>& draw);

}  // namespace velden
