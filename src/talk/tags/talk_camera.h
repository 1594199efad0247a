// The camera of one talk position: it films the model that stands there into a texture, as the view settings say.
#pragma once
#include "engine/draw/texture.h"
#include "engine/motion/camera.h"
#include "talk/player/talk_script_variables.h"
#include "talk/player/talk_view_settings.h"

namespace velden {

// Models stand at x = 0 in the world, one above the other.
class TalkCamera : public Component {
 public:
  Ref<TalkViewSettings> Settings;
  TalkScriptVariables::CAMERA_TYPE CameraType{};

  void AimAtModel(const String& resourceID, GameObject& root);
  void StartCamera() { _isFilming = true; }
  void StopCamera();   // it draws nothing until it is started again
  void ForgetModel();  // forgets its model, and moves the camera away
  void UpdateCamera();
  void RenderNow() const;
  std::shared_ptr<RenderTarget> FilmIntoTexture();

  void LateUpdate() override { UpdateCamera(); }
  void Destroyed() override;

 private:
  const TalkCameraPreset& ChoosePreset(const String& resourceID, const GameObject& root) const;

  Part<Camera> _camera{this, "_camera"};
  std::shared_ptr<RenderTarget> _texture;
  std::optional<TalkCameraPreset> _setting;
  Ptr<GameObject> _model, _follow, _lookAt;
  Vector3 _followOffset, _lookAtOffset;
  bool _isFilming = false;
};

}  // namespace velden
