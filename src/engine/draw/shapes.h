#pragma once
#include <cstdint>
#include <vector>

#include "engine/values/enums.h"

namespace velden {

// An sRGB color, as in "#rrggbbaa": alpha is not premultiplied.
struct Rgba {
  static Rgba Of(float r, float g, float b, float a = 1);  // 0 to 1, clamped

  std::uint8_t r = 255, g = 255, b = 255, a = 255;
  bool operator==(const Rgba&) const = default;
};
Rgba operator*(Rgba left, Rgba right);
Rgba Gray(Rgba color);

// A rectangle, y up: (x, y) is its lower left corner.
struct Area {
  float x = 0, y = 0, width = 0, height = 0;

  float Right() const { return x + width; }
  float Top() const { return y + height; }
  bool operator==(const Area&) const = default;
};

// How far four lines lie from an area's edges.
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Border&) const = default;
};

// x' = xx * x + yx * y + dx, y' = xy * x + yy * y + dy
struct Affine {
  static Affine Move(float dx, float dy) { return {1, 0, 0, 1, dx, dy}; }
  static Affine Scale(float x, float y) { return {x, 0, 0, y, 0, 0}; }
  static Affine Turn(float degrees);  // counterclockwise

  float xx = 1, xy = 0, yx = 0, yy = 1, dx = 0, dy = 0;
};
Affine operator*(const Affine& outer, const Affine& inner);  // `inner` is applied first

struct ShapeVertex {
  float x = 0, y = 0;
  float u = 0, v = 0;
  Rgba color;
};

// Triangles, three indices each. An element keeps its shape and builds it anew only when it has changed.
struct Shape {
  std::vector<ShapeVertex> vertices;
  std::vector<std::uint32_t> indices;

  bool IsEmpty() const { return indices.empty(); }
  void Clear();
  // `uv` is the part of the texture that is shown: a sprite's place in its atlas. The triangles' corners are lower
  // left, upper left, upper right, and upper right, lower right, lower left; mesh effects count on it.
  void AddQuad(const Area& area, const Area& uv = {0, 0, 1, 1}, Rgba color = {});
};

// Corners keep their size, edges and middle stretch. `border` is measured in the area's units, `uvBorder` in the
// texture's; a border wider than the area shrinks.
Shape SlicedShape(const Area& area, const Area& uv, const Border& border, const Border& uvBorder,
                  bool hasMiddle = true);
// Repeats the middle from the lower left in tiles of this size; borders, where there are any, stay at the edges.
Shape TiledShape(const Area& area, const Area& uv, float tileWidth, float tileHeight, const Border& border = {},
                 const Border& uvBorder = {}, bool hasMiddle = true);

VELDEN_ENUM(FillMethod, HORIZONTAL, VERTICAL, RADIAL_90, RADIAL_180, RADIAL_360)
// Where the filling starts: at an edge, or for RADIAL_90 at the corner that it turns around.
VELDEN_ENUM(FillOrigin, BOTTOM, RIGHT, TOP, LEFT, BOTTOM_LEFT, BOTTOM_RIGHT, TOP_RIGHT, TOP_LEFT)
struct Fill {
  FillMethod method = FillMethod::HORIZONTAL;
  FillOrigin origin = FillOrigin::LEFT;
  float amount = 1;  // 0 to 1
  bool isClockwise = true;
  bool operator==(const Fill&) const = default;
};
Shape FilledShape(const Area& area, const Area& uv, const Fill& fill);

}  // namespace velden
