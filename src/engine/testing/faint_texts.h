#pragma once
#include <string>
#include <vector>

#include "engine/values/callback.h"

namespace velden {

struct Picture;

// The texts whose color hardly differs from what lies behind them: a line for each, with element, colors and contrast.
// Outlined and covered texts don't count, nor those of controls that are switched off. `draw` takes another picture of
// the screen: first while the texts are hidden, then while they have the opposite colors.
std::vector<std::string> FaintTexts(const Picture& screen, const Func<Picture>& draw);

}  // namespace velden
