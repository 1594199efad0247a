#include "engine/space/view.h"

#include "engine/motion/camera.h"

namespace velden {
namespace {

View::Row Mixed(const View::Row& a, float aPart, const View::Row& b, float bPart) {
  return {a.direction * aPart + b.direction * bPart, a.offset * aPart + b.offset * bPart};
}

// Opaque things go by shader and from near to far, which spares the most pixels; transparent ones from far to near.
auto DrawOrderOf(const DrawItem& item) {
  std::int32_t queue = item.material->renderQueue;
  int pass = static_cast<int>(item.material->shading()) * 2 + item.isOutline;
  if (queue < RenderQueue::Transparent) return std::tuple(queue, pass, item.distance, 0, item.arrival);
  bool isSurface = item.material->shading() == Shading::TOON || item.material->shading() == Shading::DECAL;
  return std::tuple(queue, item.renderer->sortingOrder.value, -item.distance, isSurface ? pass : 99, item.arrival);
}

}  // namespace

View::View(const Camera& camera)
    : eye(Matrix::Of(camera.transform().WorldPosition(), camera.transform().WorldRotation())),
      nearPlane(camera.nearPlane),
      farPlane(camera.farPlane),
      isOrthographic(camera.isOrthographic) {
  auto along = [this](Vector3 axis) { return Row{axis, -Dot(axis, eye.position)}; };
  const Row one{{}, 1}, depth = along(eye.z), w = isOrthographic ? one : depth;
  Vector2 half = camera.HalfViewAt(1);
  float range = farPlane - nearPlane;
  rows = {Mixed(along(eye.x), 1 / half.x, w, -2 * camera.lensShift->x),
          Mixed(along(eye.y), 1 / half.y, w, -2 * camera.lensShift->y),
          isOrthographic ? Mixed(depth, 2 / range, one, -(farPlane + nearPlane) / range)
                         : Mixed(depth, (farPlane + nearPlane) / range, one, -2 * farPlane * nearPlane / range),
          w};
}

bool View::Sees(const Bounds& bounds) const {
  if (bounds.IsEmpty()) return false;
  Vector3 center = bounds.Center(), half = bounds.Extents();
  for (std::size_t axis = 0; axis < 3; ++axis)
    for (float side : {-1.f, 1.f}) {
      auto [normal, offset] = Mixed(rows[3], 1, rows[axis], side);
      float reach = Dot({std::abs(normal.x), std::abs(normal.y), std::abs(normal.z)}, half);
      if (!(Dot(normal, center) + offset + reach >= 0)) return false;
    }
  return true;
}

void CollectDrawItems(const Camera& camera, const View& view, std::vector<DrawItem>& items) {
  items.clear();
  for (SpaceRenderer* renderer : SpaceRenderer::All()) {
    if (!camera.SeesLayerOf(renderer->gameObject())) continue;
    Bounds bounds = renderer->WorldBounds();
    if (!view.Sees(bounds)) continue;
    Geometry geometry = renderer->GeometryFor(view);
    auto& materials = renderer->SharedMaterials();
    // The meshes of one figure share their origin, so that they keep their order while it fades.
    float originDistance = view.DistanceOf(renderer->transform().WorldPosition());
    if (!std::isfinite(originDistance)) continue;
    for (std::size_t i = 0; i < std::min(materials.size(), geometry.mesh->parts.size()); ++i) {
      const Material* material = materials[i].get();
      if (!material || material->shading() == Shading::FILTER) continue;
      float distance =
          material->renderQueue < RenderQueue::Transparent ? view.DistanceOf(bounds.Center()) : originDistance;
      DrawItem item{renderer, material, geometry, geometry.mesh->parts[i], false, distance, items.size()};
      items.push_back(item);
      item.isOutline = true;
      if (material->shading() == Shading::TOON && material->GetFloat("_Outline_Width") > 0) items.push_back(item);
    }
  }
  std::ranges::sort(items, {}, DrawOrderOf);
}

}  // namespace velden
