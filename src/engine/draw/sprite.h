#pragma once
#include <memory>

#include "engine/draw/shapes.h"
#include "engine/values/string.h"

namespace velden {

class Texture;

// A picture, or a named part of an atlas.
struct Sprite {
  String name;
  std::shared_ptr<Texture> texture;
  Area uv{0, 0, 1, 1};          // its part of the texture
  float width = 0, height = 0;  // pixels
  Border border;                // pixels; for slicing
  float pixelsPerUnit = 100;    // used when it stands in space
};

}  // namespace velden
