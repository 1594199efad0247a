// What mesh effects build an image's shape from: quads of six vertices.
#pragma once
#include <array>

#include "engine/draw/shapes.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(QuadCorner, NONE = -1, TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT, MAX)

// Where an image lies, and the part of its texture that it shows. Its top is where the texture begins.
struct ImageRectangle {
  ImageRectangle(float top, float bottom, float right, float left, Area uv = {0, 0, 1, 1})
      : top(top), bottom(bottom), right(right), left(left), width(right - left), height(bottom - top), uv(uv) {}
  float top, bottom, right, left, width, height;
  Area uv;
};

using VertexStream = std::vector<ShapeVertex>;  // three for each triangle

struct Quads {
  static constexpr int VERTICES = 6;
  static QuadCorner CornerAt(std::int32_t index);
  static std::int32_t IndexOfCorner(QuadCorner type);  // the first vertex at that corner; -1: none
  static ImageRectangle RectangleOf(const VertexStream& vertices);

  static VertexStream VerticesOf(const Shape& shape);
  static void SetVertices(Shape& shape, VertexStream vertices);
};

struct ImageQuad {
  std::array<ShapeVertex, Quads::VERTICES> vertices{};
  void SetVertex(QuadCorner type, const ShapeVertex& vertex);
  const ShapeVertex& VertexAt(QuadCorner type) const { return vertices[Quads::IndexOfCorner(type)]; }
};

}  // namespace velden
