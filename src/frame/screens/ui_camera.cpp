#include "frame/screens/ui_camera.h"

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"

namespace velden {

VELDEN_COMPONENT(CanvasCameraSetup, "UICanvasSetupController")

Ptr<Camera> FindUICamera() {
  GameObject* object = World::Current().Find("UICamera");
  return object ? object->Get<Camera>() : nullptr;
}

void UseUICamera(const GameObject& canvas) {
  if (auto* found = canvas.Get<Canvas>()) found->worldCamera = FindUICamera();
}

void CanvasCameraSetup::Created() { UseUICamera(gameObject()); }

}  // namespace velden
