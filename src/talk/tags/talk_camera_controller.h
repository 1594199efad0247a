// The camera of one talk position: it films the model that stands there into a texture, as the view settings say.
#pragma once
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "talk/player/talk_script_variables.h"
#include "talk/player/talk_view_settings.h"

namespace velden {

// Models stand at x = 0 in the world, one above the other.
class TalkScriptCameraController : public Component {
 public:
  Ref<TalkViewSettings> Settings;
  TalkScriptVariables::CAMERA_TYPE CameraType{};

  void AimAtModel(const String& resourceID, GameObject& root);
  void StartCamera() { _isRunningCamera = true; }
  void StopCamera();   // it draws nothing until it is started again
  void ForgetModel();  // forgets its model, and is parked
  void UpdateCamera();
  void ForceRenderCamera() const;
  std::shared_ptr<RenderTarget> FilmIntoTexture();

  void LateUpdate() override { UpdateCamera(); }
  void Destroyed() override;

 private:
  const CameraSetting& ChoosePreset(const String& resourceID, const GameObject& root) const;

  Layout<Camera> _camera{this, "_camera"};
  std::shared_ptr<RenderTarget> _texture;
  std::optional<CameraSetting> _setting;
  Ptr<GameObject> _rootTransform, _follow, _lookAt;
  Vector3 _followOffset, _lookAtOffset;
  bool _isRunningCamera = false;
};

}  // namespace velden
