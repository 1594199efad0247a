// What a shot is painted with: pictures put in their places, and light.
#pragma once

#include "art/models/picture.h"

namespace movie {

using namespace figures;

constexpr int Width = 540, Height = 960, FramesPerSecond = 25;

struct Placed {
  vec2 middle;  // pixels from the top left
  float zoom = 1;
  float turn = 0;  // radians
  vec3 tint{1};
  float alpha = 1;
};
void Lay(Picture& frame, const Picture& picture, const Placed& placed);
void PaintGlow(Picture& frame, vec2 middle, vec2 radii, vec4 color);  // fades towards its edge
void Wash(Picture& frame, vec3 color, float alpha);

// A symbol or a definition from the title's sheet: the part of its plane that starts at `corner` and is `size` units
// large.
Picture TitleDrawing(const std::string& id, vec2 corner, vec2 size, float zoom);

}  // namespace movie
