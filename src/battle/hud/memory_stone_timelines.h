// The two performances when a memory stone is used: it breaks in front of the field, then shines on the acting unit.
#pragma once
#include "engine/motion/camera.h"
#include "engine/objects/fields.h"

namespace velden {

class RawImage;

// A scene separate from the field. Its own camera draws it into an image of the interface.
class MemoryStoneBreaking : public Component {
 public:
  enum class STATE { WAIT, PLAY, PLAY_BEHIND_MESSAGE, END };
  STATE State = STATE::WAIT;

  void Init(GameObject& stoneModel, RawImage& image);
  void Play();
  void Stop();
  bool IsPlaying() const { return State == STATE::PLAY || State == STATE::PLAY_BEHIND_MESSAGE; }
  void Update() override;

 private:
  void SetSceneShown(bool isShown) const;

  Part<Camera> _renderingCamera{this, "renderingCamera"};
  Part<GameObject> _memoryStonePos{this, "MemoryStonePos"};
  Ptr<RawImage> _image;
  Ptr<GameObject> _stoneModel;
};

class MemoryStoneGlow : public Component {
 public:
  void Init(GameObject& effect);
  void PlayOn(GameObject& parent);
  void Stop();
  bool IsPlaying() const { return _isPlaying; }
  void Update() override;

 private:
  Ptr<GameObject> _effect;
  bool _isPlaying = false;
};

}  // namespace velden
