#pragma once
#include "engine/draw/shapes.h"
#include "engine/values/vectors.h"

namespace velden {

inline Rgba RgbaOf(const Color& color) { return Rgba::Of(color.r, color.g, color.b, color.a); }

}  // namespace velden
