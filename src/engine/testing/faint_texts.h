#pragma once
#include <string>
#include <vector>

namespace velden {

struct Picture;

// The texts whose color hardly differs from what the picture of the screen shows around them: a line for each, with its
// contrast, element, size and colors. Outlined texts and covered ones don't count.
std::vector<std::string> FaintTexts(const Picture& screen);

}  // namespace velden
