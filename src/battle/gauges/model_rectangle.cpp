#include "battle/gauges/model_rectangle.h"

#include <algorithm>

#include "engine/motion/camera.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

void ModelRectangle::Build(const GameObject* model, const Camera& camera) {
  std::vector<Vector2> points;
  if (model)
    for (Vector3 corner : CornersOfMeshes(*model)) points.push_back(CanvasPointAt(camera.WorldToViewport(corner)));
  Rect = RectangleAround(points);
}

std::vector<Vector3> ModelRectangle::CornersOfMeshes(const GameObject& model) {
  std::vector<Vector3> corners;
  for (const SkinnedMeshRenderer* mesh : model.GetInChildren<SkinnedMeshRenderer>()) {
    Bounds box = mesh->WorldBounds();
    if (box.IsEmpty()) continue;
    for (float y : {box.min.y, box.max.y})
      for (float z : {box.min.z, box.max.z})
        for (float x : {box.min.x, box.max.x}) corners.push_back({x, y, z});
  }
  return corners;
}

Vector2 ModelRectangle::CanvasPointAt(Vector3 viewportPoint) {
  return {(viewportPoint.x - 0.5f) * ScreenSize.x, (viewportPoint.y - 0.5f) * ScreenSize.y};
}

Rect ModelRectangle::RectangleAround(const std::vector<Vector2>& points) {
  if (points.empty()) return {0, 0, 0, 0};
  auto [left, right] = std::ranges::minmax(points, {}, &Vector2::x);
  auto [bottom, top] = std::ranges::minmax(points, {}, &Vector2::y);
  return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

}  // namespace velden
