#pragma once
#include "frame/sprites/atlas_field.h"

namespace velden {

class Image;
class SpriteRenderer;

VELDEN_ENUM(AtlasAnimation_PLAY_TYPE, ONCE, LOOP)
VELDEN_ENUM(AtlasAnimation_PLAY_MODE, STOP, PLAY, END)
VELDEN_ENUM(AtlasAnimation_ATLAS_TYPE, NONE, IMAGE, RENDERER)

// A flip-book: the sprites of a list, one after another, on the image or sprite renderer beside it.
class AtlasAnimation : public Component {
 public:
  using PLAY_TYPE = AtlasAnimation_PLAY_TYPE;
  using PLAY_MODE = AtlasAnimation_PLAY_MODE;
  using ATLAS_TYPE = AtlasAnimation_ATLAS_TYPE;

  Setting<std::int32_t> intervalFrame{this, "intervalFrame", 60};  // of each sprite, in 60ths of a second
  Setting<PLAY_TYPE> playType{this, "playType", PLAY_TYPE::ONCE};
  Setting<Array<String>> animationSpriteNameList{this, "animationSpriteNameList", Array<String>::Empty()};
  AtlasField atlas{this, "atlas"};
  Action<> onEnd;  // when somebody sets the mode to END

  PLAY_MODE PlayMode() const { return _playMode; }
  void SetPlayMode(PLAY_MODE mode);  // PLAY begins anew
  void Rewind();
  void ApplyInterval() { _interval = static_cast<float>(intervalFrame) / 60; }  // once intervalFrame has changed
  std::int32_t spriteIndex = 0;

  void FirstFrame() override;
  void Update() override;

 private:
  void Advance();
  void ShowFrame();
  float _interval = 1, _timer = 0;  // seconds
  PLAY_MODE _playMode = PLAY_MODE::STOP;
  ATLAS_TYPE _atlasType = ATLAS_TYPE::IMAGE;
  Ptr<Image> _image;
  Ptr<SpriteRenderer> _spriteRenderer;
};

}  // namespace velden
