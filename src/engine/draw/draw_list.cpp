#include "engine/draw/draw_list.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/draw/text_layout.h"
#include "engine/draw/texture.h"

namespace velden {
namespace {

std::uint32_t GpuColor(Rgba color, bool isAdditive) {
  unsigned a = color.a;
  auto multiply = [a](unsigned value) { return (value * a + 127) / 255; };
  // Blending adds the color, and darkens what lies below by its alpha. So without alpha it only adds.
  return multiply(color.r) | multiply(color.g) << 8 | multiply(color.b) << 16 | (isAdditive ? 0 : a << 24);
}

bool IsEmpty(const DrawList::Bounds& bounds) { return !(bounds.left < bounds.right && bounds.bottom < bounds.top); }

DrawList::Bounds Intersection(const DrawList::Bounds& a, const DrawList::Bounds& b) {
  return {std::max(a.left, b.left), std::max(a.bottom, b.bottom), std::min(a.right, b.right), std::min(a.top, b.top)};
}

bool IsInside(const DrawList::Bounds& inner, const DrawList::Bounds& outer) {
  return inner.left >= outer.left && inner.bottom >= outer.bottom && inner.right <= outer.right &&
         inner.top <= outer.top;
}

DrawList::Bounds BoundsOf(const Area& area, const Affine& transform) {
  float x = transform.xx * area.x + transform.yx * area.y + transform.dx,
        y = transform.xy * area.x + transform.yy * area.y + transform.dy;
  float wx = transform.xx * area.width, wy = transform.xy * area.width;
  float hx = transform.yx * area.height, hy = transform.yy * area.height;
  return {x + std::min(wx, 0.f) + std::min(hx, 0.f), y + std::min(wy, 0.f) + std::min(hy, 0.f),
          x + std::max(wx, 0.f) + std::max(hx, 0.f), y + std::max(wy, 0.f) + std::max(hy, 0.f)};
}

// How often to halve a picture before it is drawn. A sample blends only two neighboring pixels, so others would be
// skipped. The first triangle decides. In a sliced frame that is a corner, so corners stay sharp even when the middle
// is squeezed.
std::uint8_t Halvings(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                      const Texture& texture, const Affine& transform) {
  if (indices.empty() || !texture.CanBeHalved()) return 0;
  const ShapeVertex &a = vertices[indices[0]], &b = vertices[indices[1]], &c = vertices[indices[2]];
  float seen = std::abs(((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) *
                        (transform.xx * transform.yy - transform.xy * transform.yx));
  float painted = std::abs((b.u - a.u) * (c.v - a.v) - (c.u - a.u) * (b.v - a.v));
  painted *= float(texture.Width()) * float(texture.Height());
  seen *= 1.02f;  // at exactly half size, as in the usual window, no halving is needed
  return painted > 16 * seen ? 2 : painted > 4 * seen ? 1 : 0;
}

// Rotated, but not by a multiple of 90 degrees.
bool IsTilted(const Affine& transform) {
  float upright = std::abs(transform.xx) + std::abs(transform.yy),
        lying = std::abs(transform.xy) + std::abs(transform.yx);
  return std::min(upright, lying) > 1e-3f * std::max(upright, lying);
}

}  // namespace

void DrawList::Begin(int width, int height) {
  _width = width;
  _height = height;
  _vertices.clear();
  _indices.clear();
  _commands.clear();
  _openClips.clear();
  _openMasks.clear();
  _stencil = Stencil::SHOW;
  SetCanvas(1);
}

void DrawList::SetCanvas(float pixelsPerUnit, float x, float y) {
  _canvas = {pixelsPerUnit, 0, 0, pixelsPerUnit, _width / 2.f + x, _height / 2.f + y};
}

void DrawList::Add(const Shape& shape, const std::shared_ptr<Texture>& texture, const Affine& transform, Rgba tint,
                   DrawMode mode) {
  AddShape(shape.vertices, shape.indices, texture, transform, tint, mode);
}

void DrawList::AddQuad(const Area& area, const std::shared_ptr<Texture>& texture, const Affine& transform, Rgba tint,
                       const Area& uv, DrawMode mode) {
  const ShapeVertex vertices[] = {{area.x, area.y, uv.x, uv.y, {}},
                                  {area.Right(), area.y, uv.Right(), uv.y, {}},
                                  {area.Right(), area.Top(), uv.Right(), uv.Top(), {}},
                                  {area.x, area.Top(), uv.x, uv.Top(), {}}};
  static constexpr std::uint32_t QuadIndices[] = {0, 1, 2, 0, 2, 3};
  AddShape(vertices, QuadIndices, texture, transform, tint, mode);
}

void DrawList::AddShape(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                        const std::shared_ptr<Texture>& texture, const Affine& transform, Rgba tint, DrawMode mode) {
  Affine toSurface = _canvas * transform;
  Paint paint{texture, tint, mode};
  if (texture) paint.halvings = Halvings(vertices, indices, *texture, toSurface);
  AddTriangles(vertices, indices, toSurface, paint);
  if (IsTilted(transform)) AddFadingEdges(vertices, indices, toSurface, paint);
}

void DrawList::Add(const TextLayout& text, const Affine& transform, Rgba tint, DrawMode mode) {
  Affine toSurface = _canvas * transform;
  float scale = text.PixelsPerUnit(), tolerance = scale * 1e-3f;
  if (std::abs(toSurface.xx - scale) < tolerance && std::abs(toSurface.yy - scale) < tolerance &&
      std::abs(toSurface.xy) < tolerance && std::abs(toSurface.yx) < tolerance) {
    toSurface = {scale, 0, 0, scale, std::round(toSurface.dx), std::round(toSurface.dy)};
  }
  for (const TextLayout::Layer& layer : text.Layers()) {
    AddTriangles(layer.shape.vertices, layer.shape.indices, toSurface, {layer.texture, tint, mode});
  }
}

void DrawList::PushClip(const Area& area, const Affine& transform) {
  Bounds clip = BoundsOf(area, _canvas * transform);
  clip = {std::round(clip.left), std::round(clip.bottom), std::round(clip.right), std::round(clip.top)};
  _openClips.push_back(Intersection(clip, _openClips.empty() ? Surface() : _openClips.back()));
}

void DrawList::PopClip() { _openClips.pop_back(); }

void DrawList::BeginMask() {
  _openMasks.push_back({_commands.size(), 0});
  _stencil = Stencil::RAISE;
}

void DrawList::BeginMaskedContent() {
  _openMasks.back().endCommand = _commands.size();
  _stencil = Stencil::SHOW;
}

void DrawList::EndMask() {
  Mask mask = _openMasks.back();
  _openMasks.pop_back();
  for (std::size_t i = mask.firstCommand; i < mask.endCommand; ++i) {
    Command command = _commands[i];
    command.state.stencil = Stencil::LOWER;
    _commands.push_back(std::move(command));
  }
}

// Adds a strip, one pixel wide, along each edge on the border of the shape.
void DrawList::AddFadingEdges(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                              const Affine& transform, const Paint& paint) {
  if (vertices.empty() || paint.tint.a == 0 || _stencil != Stencil::SHOW) return;
  auto [left, right] = std::ranges::minmax(vertices, {}, &ShapeVertex::x);
  auto [bottom, top] = std::ranges::minmax(vertices, {}, &ShapeVertex::y);
  float tolerance = 1e-4f * (right.x - left.x + top.y - bottom.y);

  auto onSurface = [&transform](ShapeVertex vertex) {
    return ShapeVertex{transform.xx * vertex.x + transform.yx * vertex.y + transform.dx,
                       transform.xy * vertex.x + transform.yy * vertex.y + transform.dy, vertex.u, vertex.v,
                       vertex.color};
  };
  auto addStrip = [&](const ShapeVertex& from, const ShapeVertex& to, float x, float y) {
    float outX = transform.xx * x + transform.yx * y, outY = transform.xy * x + transform.yy * y,
          length = std::hypot(outX, outY);
    if (!(length > 0)) return;
    auto first = std::uint32_t(_fadingEdges.vertices.size());
    for (const ShapeVertex& edge : {onSurface(from), onSurface(to)}) {
      _fadingEdges.vertices.push_back(edge);
      Rgba transparent = edge.color;
      transparent.a = 0;
      _fadingEdges.vertices.push_back({edge.x + outX / length, edge.y + outY / length, edge.u, edge.v, transparent});
    }
    for (std::uint32_t corner : {0, 1, 3, 0, 3, 2}) _fadingEdges.indices.push_back(first + corner);
  };
  _fadingEdges.Clear();
  for (std::size_t i = 0; i < indices.size(); ++i) {
    const ShapeVertex& from = vertices[indices[i]];
    const ShapeVertex& to = vertices[indices[i % 3 == 2 ? i - 2 : i + 1]];
    auto areBothAt = [&](float ShapeVertex::* at, float line) {
      return std::abs(from.*at - line) <= tolerance && std::abs(to.*at - line) <= tolerance;
    };
    if (areBothAt(&ShapeVertex::x, left.x)) addStrip(from, to, -1, 0);
    if (areBothAt(&ShapeVertex::x, right.x)) addStrip(from, to, 1, 0);
    if (areBothAt(&ShapeVertex::y, bottom.y)) addStrip(from, to, 0, -1);
    if (areBothAt(&ShapeVertex::y, top.y)) addStrip(from, to, 0, 1);
  }
  AddTriangles(_fadingEdges.vertices, _fadingEdges.indices, {}, paint);
}

void DrawList::AddTriangles(std::span<const ShapeVertex> vertices, std::span<const std::uint32_t> indices,
                            const Affine& transform, const Paint& paint) {
  const auto& [texture, tint, mode, halvings] = paint;
  if (indices.empty() || (tint.a == 0 && _stencil == Stencil::SHOW)) return;
  bool isGray = mode == DrawMode::GRAY, isAdditive = mode == DrawMode::ADDITIVE;
  bool turnsColorGray = isGray && (!texture || texture->IsCoverage());  // then only its color can turn gray

  auto firstVertex = std::uint32_t(_vertices.size());
  _vertices.resize(firstVertex + vertices.size());
  Vertex* to = _vertices.data() + firstVertex;
  constexpr float Infinity = std::numeric_limits<float>::infinity();
  Bounds bounds{Infinity, Infinity, -Infinity, -Infinity};
  Rgba last = tint;
  std::uint32_t lastColor = GpuColor(turnsColorGray ? Gray(tint) : tint, isAdditive);
  for (const ShapeVertex& from : vertices) {
    if (Rgba color = from.color * tint; color != last) {
      last = color;
      lastColor = GpuColor(turnsColorGray ? Gray(color) : color, isAdditive);
    }
    *to = {transform.xx * from.x + transform.yx * from.y + transform.dx,
           transform.xy * from.x + transform.yy * from.y + transform.dy, from.u, from.v, lastColor};
    bounds = {std::min(bounds.left, to->x), std::min(bounds.bottom, to->y), std::max(bounds.right, to->x),
              std::max(bounds.top, to->y)};
    ++to;
  }

  Bounds surface = Surface(), clip = _openClips.empty() ? surface : _openClips.back();
  Bounds onSurface = Intersection(bounds, surface), seen = Intersection(onSurface, clip);
  if (IsEmpty(seen)) {
    _vertices.resize(firstVertex);
    return;
  }

  auto maskLevel = std::uint8_t(_openMasks.size() - (_stencil == Stencil::RAISE));
  bool isPlain = turnsColorGray || isAdditive || !texture || texture->IsCoverage();
  const Bounds& cut = IsInside(onSurface, clip) ? surface : clip;
  State state{texture, halvings, isPlain ? DrawMode::NORMAL : mode, _stencil, maskLevel, cut};
  auto firstIndex = std::uint32_t(_indices.size());
  for (std::uint32_t index : indices) _indices.push_back(firstVertex + index);
  if (!_commands.empty() && _commands.back().state == state) {
    Command& command = _commands.back();
    command.indexCount += std::uint32_t(indices.size());
    command.bounds = {std::min(command.bounds.left, seen.left), std::min(command.bounds.bottom, seen.bottom),
                      std::max(command.bounds.right, seen.right), std::max(command.bounds.top, seen.top)};
  } else {
    _commands.push_back({std::move(state), firstIndex, std::uint32_t(indices.size()), seen});
  }
}

}  // namespace velden
