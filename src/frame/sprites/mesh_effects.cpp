#include "frame/sprites/mesh_effects.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/draw/rgba_of.h"
#include "engine/objects/templates.h"
#include "engine/ui/image.h"

namespace velden {

VELDEN_COMPONENT(FourColorGradient, "ImageGradation")
VELDEN_COMPONENT(ImageGradient, "NewImageGradation")
VELDEN_COMPONENT(TextGradient, "NewTextGradation")
VELDEN_COMPONENT(ImageReverse)

namespace {
Rgba ToRgba(const Color& color) {  // cut off, not rounded
  auto part = [](float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255); };
  return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

bool IsNearly(float a, float b) {
  return std::abs(a - b) <
         std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

// Mixes the two keys around a position, by how far it is from the first to the second.
template <class Key, class Mix>
auto MixKeys(const std::vector<Key>& keys, float position, Mix mix) {
  const Key *before = nullptr, *after = nullptr;
  for (const Key& key : keys) {
    if (key.position <= position && (!before || key.position >= before->position)) before = &key;
    if (key.position >= position && (!after || key.position < after->position)) after = &key;
  }
  if (!before) before = after;
  if (!after) after = before;
  float distance = after->position - before->position;
  return mix(*before, *after, distance > 0 ? (position - before->position) / distance : 0);
}
}  // namespace

Color Gradient::ColorAt(float position) const {
  auto mix = [](float a, float b, float part) { return a + (b - a) * part; };
  Color color;
  if (!colorKeys.empty())
    color = MixKeys(colorKeys, position, [&](const ColorKey& a, const ColorKey& b, float part) {
      return Color{mix(a.color.r, b.color.r, part), mix(a.color.g, b.color.g, part), mix(a.color.b, b.color.b, part),
                   mix(a.color.a, b.color.a, part)};
    });
  if (!alphaKeys.empty())
    color.a = MixKeys(alphaKeys, position,
                      [&](const AlphaKey& a, const AlphaKey& b, float part) { return mix(a.alpha, b.alpha, part); });
  return color;
}

bool ReadSetting(const Json& from, Ref<const Gradient>& to) {
  if (!from.is_object()) return false;
  auto gradient = New<Gradient>();
  for (auto& [name, value] : from.items()) {
    if (name == "alphas") {
      for (auto& [position, alpha] : value.items()) {
        Gradient::AlphaKey key;
        if (!TryParse(position, key.position) || !ReadSetting(alpha, key.alpha)) return false;
        gradient->alphaKeys.push_back(key);
      }
      continue;
    }
    Gradient::ColorKey key;
    if (!TryParse(name, key.position) || !ReadSetting(value, key.color)) return false;
    gradient->colorKeys.push_back(key);
  }
  to = gradient;
  return true;
}

void FourColorGradient::ModifyMesh(Shape& shape) {
  const Color corners[] = {colorBottomLeft, colorTopLeft,     colorTopRight,
                           colorTopRight,   colorBottomRight, colorBottomLeft};
  VertexStream vertices = Quads::VerticesOf(shape);
  for (std::size_t i = 0; i < std::min(vertices.size(), std::size(corners)); ++i)
    vertices[i].color = ToRgba(corners[i]);
  Quads::SetVertices(shape, std::move(vertices));
}

void ImageGradient::ModifyMesh(Shape& shape) {
  if (!effectGradient.value) return;
  VertexStream vertices;
  for (const ImageQuad& primitive : Split(Quads::RectangleOf(Quads::VerticesOf(shape))))
    vertices.insert(vertices.end(), primitive.vertices.begin(), primitive.vertices.end());
  Quads::SetVertices(shape, std::move(vertices));
}

// A strip with an edge at each color between the ends.
std::vector<ImageQuad> ImageGradient::Split(const ImageRectangle& rect) const {
  using enum QuadCorner;
  bool isVertical = gradationType == GradientDirection::VERTICAL;
  std::vector<ImageQuad> strip;
  float from = 0;
  auto add = [&](float to) {
    ImageQuad& piece = strip.emplace_back();
    piece.SetVertex(TOP_LEFT, isVertical ? VertexAt(rect, 0, from) : VertexAt(rect, from, 0));
    piece.SetVertex(TOP_RIGHT, isVertical ? VertexAt(rect, 1, from) : VertexAt(rect, to, 0));
    piece.SetVertex(BOTTOM_LEFT, isVertical ? VertexAt(rect, 0, to) : VertexAt(rect, from, 1));
    piece.SetVertex(BOTTOM_RIGHT, VertexAt(rect, isVertical ? 1 : to, isVertical ? to : 1));
    from = to;
  };
  for (const Gradient::ColorKey& key : effectGradient.value->colorKeys)
    if (!IsNearly(key.position, 0) && !IsNearly(key.position, 1)) add(key.position);
  add(1);
  return strip;
}

// `u` and `v` go from 0 to 1 across the rectangle.
ShapeVertex ImageGradient::VertexAt(const ImageRectangle& rect, float u, float v) const {
  return {rect.left + u * rect.width, rect.top + v * rect.height, rect.uv.x + u * rect.uv.width,
          rect.uv.y + v * rect.uv.height,
          ToRgba(effectGradient.value->ColorAt(gradationType == GradientDirection::VERTICAL ? v : u))};
}

// A horizontal one always reaches to the element's pivot.
void TextGradient::ModifyMesh(Shape& shape) {
  if (!effectGradient.value || shape.vertices.empty()) return;
  bool isHorizontal = gradationType == GradientDirection::HORIZONTAL;
  auto along = isHorizontal ? &ShapeVertex::x : &ShapeVertex::y;
  auto [first, last] = std::ranges::minmax(shape.vertices, {}, along);
  float from = isHorizontal ? std::min(first.x, 0.0f) : first.y, to = isHorizontal ? std::max(last.x, 0.0f) : last.y;
  for (ShapeVertex& vertex : shape.vertices) {
    Color color = effectGradient.value->ColorAt((to > from ? (vertex.*along - from) / (to - from) : 0) - offset);
    vertex.color = RgbaOf(color);
  }
}

void ImageReverse::ModifyMesh(Shape& shape) {
  auto* image = Get<Image>();
  Area uv = image && image->sprite ? image->sprite->uv : Area{0, 0, 1, 1};  // its position in an atlas
  auto mirror = [](float& at, float from, float length) { at = from + std::abs((at - from) / length - 1) * length; };
  for (ShapeVertex& vertex : shape.vertices) {
    if (isHorizontalReverse) mirror(vertex.u, uv.x, uv.width);
    if (isVerticalReverse) mirror(vertex.v, uv.y, uv.height);
  }
}

}  // namespace velden
