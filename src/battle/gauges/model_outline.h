// The rectangle around a model as a camera sees it, on a canvas of the reference size and from its middle.
#pragma once
#include <vector>

#include "engine/values/vectors.h"

namespace velden {

class Camera;
class GameObject;

struct ModelOutline {
  static constexpr Vector2 ScreenSize{1080, 1920};
  velden::Rect Rect{};  // empty for what has no skinned mesh

  void Build(const GameObject* meshObj, const Camera& camera);
  static std::vector<Vector3> CornersOfMeshes(const GameObject& meshObj);  // their boxes' corners
  static Vector2 CanvasPointAt(Vector3 projPos);
  static velden::Rect RectangleAround(const std::vector<Vector2>& pointList);
};

}  // namespace velden
