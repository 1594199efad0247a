#include "models/render/camera_aspect_resolver.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(CameraAspectResolver)

// The camera's field of view stays as it is: the engine's doesn't depend on the sensor.
void CameraAspectResolver::FirstFrame() {
  _camera = Get<Camera>();
  if (!_camera) return;
  _camera->usePhysicalProperties = true;
  _camera->sensorSize = Vector2{9, 16};
}

void CameraAspectResolver::Update() {
  if (!_camera) return;
  Vector2 screen = Interface::ScreenSize();
  _camera->gateFit = screen.x / screen.y <= 9.f / 16 ? GateFit::HORIZONTAL : GateFit::VERTICAL;
  _camera->sensorSize = _sensorSize;
}

}  // namespace velden
