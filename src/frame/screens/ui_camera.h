// The camera that draws the interface: the scene's object "UICamera". Without one, the interface lies on the screen.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class Camera;

Ptr<Camera> FindUICamera();
void UseUICamera(const GameObject& canvas);

// Put it beside a canvas that code creates.
class CanvasCameraSetup : public Component {
 public:
  void Created() override;
};

}  // namespace velden
