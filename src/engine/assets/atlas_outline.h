// An atlas whose sprites are there before their pixels.
#pragma once
#include "engine/assets/sprite_atlas.h"

namespace velden {

// Where each sprite will lie. The pictures have sizes and no pixels yet, and nothing of the sprites is seen.
std::vector<Sprite> OutlineAtlas(std::vector<AtlasPicture> pictures);
// `painted` is what MakeAtlas made of pictures of the same names and sizes; it gives its pixels away.
void PaintOutline(const std::vector<Sprite>& outline, const std::vector<Sprite>& painted);

}  // namespace velden
