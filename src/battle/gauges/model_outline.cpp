#include "battle/gauges/model_outline.h"

#include <algorithm>

#include "engine/motion/camera.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {

void ModelOutline::Build(const GameObject* meshObj, const Camera& camera) {
  std::vector<Vector2> points;
  if (meshObj)
    for (Vector3 corner : CornersOfMeshes(*meshObj)) points.push_back(CanvasPointAt(camera.WorldToViewport(corner)));
  Rect = RectangleAround(points);
}

std::vector<Vector3> ModelOutline::CornersOfMeshes(const GameObject& meshObj) {
  std::vector<Vector3> corners;
  for (const SkinnedMeshRenderer* mesh : meshObj.GetInChildren<SkinnedMeshRenderer>()) {
    Bounds box = mesh->WorldBounds();
    if (box.IsEmpty()) continue;
    for (float y : {box.min.y, box.max.y})
      for (float z : {box.min.z, box.max.z})
        for (float x : {box.min.x, box.max.x}) corners.push_back({x, y, z});
  }
  return corners;
}

Vector2 ModelOutline::CanvasPointAt(Vector3 projPos) {
  return {(projPos.x - 0.5f) * ScreenSize.x, (projPos.y - 0.5f) * ScreenSize.y};
}

Rect ModelOutline::RectangleAround(const std::vector<Vector2>& pointList) {
  if (pointList.empty()) return {0, 0, 0, 0};
  auto [left, right] = std::ranges::minmax(pointList, {}, &Vector2::x);
  auto [bottom, top] = std::ranges::minmax(pointList, {}, &Vector2::y);
  return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

}  // namespace velden
