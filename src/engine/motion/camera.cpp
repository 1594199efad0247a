#include "engine/motion/camera.h"

#include <numbers>

#include "engine/draw/texture.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(Camera)

Camera* Camera::Main() {
  for (Camera* camera : All())
    if (std::string_view name = camera->gameObject().name.view(); name == "Main Camera" || name == "MainCamera")
      return camera;
  return nullptr;
}

Vector2 Camera::SizeInPixels() const {
  if (!targetTexture) return Interface::ScreenSize();
  return {static_cast<float>(targetTexture->Width()), static_cast<float>(targetTexture->Height())};
}

Vector2 Camera::HalfViewAt(float distance) const {
  Vector2 pixels = SizeInPixels();
  float height =
      isOrthographic ? orthographicSize.value : distance * std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
  if (usePhysicalProperties && gateFit == GateFit::HORIZONTAL && !isOrthographic && sensorSize->y > 0)
    height *= sensorSize->x / sensorSize->y * pixels.y / pixels.x;
  return {height * pixels.x / pixels.y, height};
}

// Takes account of the camera's position and rotation, but not of its scale.
Vector3 Camera::WorldToViewport(Vector3 world) const {
  Vector3 seen = transform().WorldRotation().Inverse().Rotate(world - transform().WorldPosition());
  Vector2 view = HalfViewAt(seen.z);
  auto part = [](float value, float by) { return by == 0 ? 0 : value / by; };
  return {0.5f + part(seen.x, view.x) / 2 - lensShift->x, 0.5f + part(seen.y, view.y) / 2 - lensShift->y, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
  Vector2 view = HalfViewAt(viewport.z);
  Vector3 seen{(viewport.x - 0.5f + lensShift->x) * 2 * view.x, (viewport.y - 0.5f + lensShift->y) * 2 * view.y,
               viewport.z};
  return transform().WorldPosition() + transform().WorldRotation().Rotate(seen);
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
  Vector3 place = WorldToViewport(world);
  return {place.x * SizeInPixels().x, place.y * SizeInPixels().y, place.z};
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
  return ViewportToWorld({screen.x / SizeInPixels().x, screen.y / SizeInPixels().y, screen.z});
}

}  // namespace velden
