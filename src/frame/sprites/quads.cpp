#include "frame/sprites/quads.h"

#include <algorithm>

namespace velden {

namespace {
using enum QuadCorner;
constexpr QuadCorner Corners[Quads::VERTICES] = {TOP_LEFT,     TOP_RIGHT,   BOTTOM_RIGHT,
                                                 BOTTOM_RIGHT, BOTTOM_LEFT, TOP_LEFT};
}  // namespace

QuadCorner Quads::CornerAt(std::int32_t index) { return index >= 0 && index < VERTICES ? Corners[index] : NONE; }

std::int32_t Quads::IndexOfCorner(QuadCorner type) {
  auto found = std::ranges::find(Corners, type);
  return found == std::end(Corners) ? -1 : static_cast<std::int32_t>(found - Corners);
}

// By the ends of the texture coordinates, wherever in an atlas they lie.
ImageRectangle Quads::RectangleOf(const VertexStream& vertices) {
  if (vertices.empty()) return {0, 0, 0, 0};
  auto [left, right] = std::ranges::minmax_element(vertices, {}, &ShapeVertex::u);
  auto [top, bottom] = std::ranges::minmax_element(vertices, {}, &ShapeVertex::v);
  return {top->y, bottom->y, right->x, left->x, {left->u, top->v, right->u - left->u, bottom->v - top->v}};
}

VertexStream Quads::VerticesOf(const Shape& shape) {
  VertexStream vertices;
  vertices.reserve(shape.indices.size());
  for (std::uint32_t index : shape.indices) vertices.push_back(shape.vertices[index]);
  return vertices;
}

void Quads::SetVertices(Shape& shape, VertexStream vertices) {
  shape.vertices = std::move(vertices);
  shape.indices.resize(shape.vertices.size());
  for (std::size_t i = 0; i < shape.indices.size(); ++i) shape.indices[i] = static_cast<std::uint32_t>(i);
}

void ImageQuad::SetVertex(QuadCorner type, const ShapeVertex& vertex) {
  for (std::size_t i = 0; i < vertices.size(); ++i)
    if (Corners[i] == type) vertices[i] = vertex;
}

}  // namespace velden
