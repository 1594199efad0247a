// An atlas whose sprites exist before their pixels, so that a worker can decode these.
#pragma once
#include "engine/assets/sprite_atlas.h"

namespace velden {

// Lays out the sprites. The pictures need only their sizes, and nothing is seen of the sprites yet.
std::vector<Sprite> MakeUnpaintedAtlas(std::vector<AtlasPicture> pictures);
// Gives these sprites the pixels of `painted`, which MakeAtlas has made of pictures of the same names and sizes.
void FillUnpaintedAtlas(const std::vector<Sprite>& unpainted, const std::vector<Sprite>& painted);

}  // namespace velden
