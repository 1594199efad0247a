// A figure as the talk's camera films it, at one of the talk's places on the screen: ./run EffectViewer
#pragma once
#include "engine/ui/image.h"
#include "talk/tags/talk_camera.h"

namespace velden {

// Beside a TalkCamera.
class TalkEffectCamera : public Component {
 public:
  enum class STATE { INIT, LOADING, LOADED, READY };
  Task Setup(String resourceID, Ptr<GameObject> model, Ptr<RawImage> image);
  STATE State() const { return _state; }

 private:
  STATE _state = STATE::INIT;
  Ref<TalkViewSettings> _viewSettings;  // loaded once
};

class TalkEffectViewer : public Component {
 public:
  TalkPosition Position = TalkPosition::CENTER;
  void Setup(const String& resourceID, GameObject& model);  // "pl_001_001", and the model
  void SwitchOnCamera() { gameObject().SetActive(true); }
  void SwitchOffCamera() { gameObject().SetActive(false); }

  void Update() override;

 private:
  Part<TalkEffectCamera> _camera{this, "TalkCharacterCamera"};
  Part<RawImage> _picture{this, "TalkImage"};
};

}  // namespace velden
