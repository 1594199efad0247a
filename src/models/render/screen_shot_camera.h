// Beside a camera: draws what it sees into a texture, once or in every frame. The texture goes with the camera.
#pragma once
#include <memory>

#include "engine/objects/game_object.h"

namespace velden {

class Camera;
class RenderTarget;

class ScreenShotCamera : public Component {
 public:
  // Named "ScreenShotCamera", with the same place and lens.
  static ScreenShotCamera& CreateLike(const Camera& original);

  // Without `isRepeated` the object is switched off a frame later.
  void RequestScreenShot(std::shared_ptr<RenderTarget> target, bool isRepeated);
  void Destroyed() override;

 private:
  Task SwitchOff();

  std::shared_ptr<RenderTarget> _picture;
};

}  // namespace velden
