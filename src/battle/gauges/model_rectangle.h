// The rectangle around a model as a camera sees it, on a canvas of the reference size, measured from the canvas's
// middle.
#pragma once
#include <vector>

#include "engine/values/vectors.h"

namespace velden {

class Camera;
class GameObject;

struct ModelRectangle {
  static constexpr Vector2 ScreenSize{1080, 1920};
  velden::Rect Rect{};  // empty if the model has no skinned mesh

  void Build(const GameObject* model, const Camera& camera);
  static std::vector<Vector3> CornersOfMeshes(const GameObject& model);  // the corners of the meshes' boxes
  static Vector2 CanvasPointAt(Vector3 viewportPoint);
  static velden::Rect RectangleAround(const std::vector<Vector2>& points);
};

}  // namespace velden
