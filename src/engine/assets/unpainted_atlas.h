// An atlas whose sprites exist before their pixels, so that a worker can decode the pictures meanwhile.
#pragma once
#include "engine/assets/sprite_atlas.h"

namespace velden {

// Lays out the sprites. The pictures need only their sizes. Nothing is visible yet.
std::vector<Sprite> MakeUnpaintedAtlas(std::vector<AtlasPicture> pictures);
// Gives these sprites the pixels of `painted`, which MakeAtlas made from pictures with the same names and sizes.
void FillUnpaintedAtlas(const std::vector<Sprite>& unpainted, const std::vector<Sprite>& painted);

}  // namespace velden
