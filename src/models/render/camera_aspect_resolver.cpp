#include "models/render/camera_aspect_resolver.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(CameraAspectResolver)

void CameraAspectResolver::FirstFrame() {
  _camera = Get<Camera>();
  if (_camera) _camera->usePhysicalProperties = true;
}

void CameraAspectResolver::Update() {
  if (!_camera) return;
  Vector2 screen = Interface::ScreenSize();
  _camera->gateFit = screen.x / screen.y <= 9.f / 16 ? GateFit::HORIZONTAL : GateFit::VERTICAL;
  _camera->sensorSize = _sensorSize;
}

}  // namespace velden
