#include "frame/sprites/blur.h"

#include <cmath>
#include <numbers>

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(BlurEffect, "UIBlur")

namespace {
struct BlurRing {
  int copies;
  float radius;  // relative to the distance
};
constexpr BlurRing BlurRings[] = {{1, 0}, {6, 0.5f}, {10, 1}};

void AddMoved(Shape& to, const Shape& from, float x, float y, float opacity) {
  auto first = static_cast<std::uint32_t>(to.vertices.size());
  for (ShapeVertex vertex : from.vertices) {
    vertex.x += x;
    vertex.y += y;
    vertex.color.a = static_cast<std::uint8_t>(std::lround(static_cast<float>(vertex.color.a) * opacity));
    to.vertices.push_back(vertex);
  }
  for (std::uint32_t index : from.indices) to.indices.push_back(first + index);
}
}  // namespace

// Copies lie on top of each other. The second is half as opaque, the third a third: together they are the mean of all.
void BlurEffect::ModifyMesh(Shape& shape) {
  if (!(distance > 0)) return;
  Shape blurred;
  int count = 0;
  for (BlurRing ring : BlurRings)
    for (int i = 0; i < ring.copies; ++i) {
      float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(ring.copies);
      float radius = distance * ring.radius;
      AddMoved(blurred, shape, radius * std::cos(angle), radius * std::sin(angle), 1 / static_cast<float>(++count));
    }
  shape = std::move(blurred);
}

}  // namespace velden
