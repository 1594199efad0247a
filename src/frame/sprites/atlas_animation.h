#pragma once
#include "frame/sprites/atlas_field.h"

namespace velden {

class Image;
class SpriteRenderer;

// A flip-book: the sprites of a list, one after another, on the image or sprite renderer beside it.
class AtlasAnimation : public Component {
 public:
  VELDEN_ENUM_IN(PLAY_TYPE, ONCE, LOOP)
  VELDEN_ENUM_IN(PLAY_MODE, STOP, PLAY, END)
  VELDEN_ENUM_IN(ATLAS_TYPE, NONE, IMAGE, RENDERER)

  Setting<std::int32_t> intervalFrame{this, "intervalFrame", 60};  // for each sprite, in 60ths of a second
  Setting<PLAY_TYPE> playType{this, "playType", PLAY_TYPE::ONCE};
  Setting<Array<String>> animationSpriteNameList{this, "animationSpriteNameList", Array<String>::Empty()};
  AtlasField atlas{this, "atlas"};
  Action<> onEnd;  // only called after SetPlayMode(END)

  PLAY_MODE PlayMode() const { return _playMode; }
  void SetPlayMode(PLAY_MODE mode);  // PLAY starts from the beginning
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
