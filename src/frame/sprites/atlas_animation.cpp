#include "frame/sprites/atlas_animation.h"

#include <cmath>

#include "engine/motion/screen_painter.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/image.h"

namespace velden {

VELDEN_COMPONENT(AtlasAnimation)

void AtlasAnimation::FirstFrame() {
  _image = Get<Image>();
  _spriteRenderer = Get<SpriteRenderer>();
  _atlasType = _image ? ATLAS_TYPE::IMAGE : _spriteRenderer ? ATLAS_TYPE::RENDERER : ATLAS_TYPE::NONE;
  if (_atlasType == ATLAS_TYPE::NONE) Log::Debug("Image または SpriteRendererのコンポーネントをつけてください");
  _playMode = PLAY_MODE::PLAY;
  ApplyInterval();
  Rewind();
}

void AtlasAnimation::SetPlayMode(PLAY_MODE mode) {
  _playMode = mode;
  if (mode == PLAY_MODE::PLAY) Rewind();
}

void AtlasAnimation::Rewind() {
  _timer = 0;
  spriteIndex = 0;
  ShowFrame();
}

void AtlasAnimation::Update() {
  if (_playMode == PLAY_MODE::PLAY) return Advance();
  if (_playMode != PLAY_MODE::END) return;
  _playMode = PLAY_MODE::STOP;
  if (onEnd) onEnd();
}

void AtlasAnimation::Advance() {
  _timer += gameObject().world().deltaTime;
  std::int32_t count = animationSpriteNameList->Length();
  if (count == 0 || !(_interval > 0)) return ShowFrame();
  auto index = static_cast<std::int32_t>(_timer / _interval);
  if (index >= count && playType == PLAY_TYPE::LOOP) {
    _timer = std::fmod(_timer, _interval * static_cast<float>(count));
    index = static_cast<std::int32_t>(_timer / _interval);
  }
  if (index >= count) {
    index = count - 1;
    if (playType == PLAY_TYPE::ONCE) _playMode = PLAY_MODE::STOP;
  }
  if (index == spriteIndex) return;
  spriteIndex = index;
  ShowFrame();
}

void AtlasAnimation::ShowFrame() {
  if (animationSpriteNameList->IsNullOrEmpty()) {
    _playMode = PLAY_MODE::STOP;
    return;
  }
  Ref<Sprite> sprite = atlas ? atlas->GetSprite(animationSpriteNameList.value[spriteIndex]) : nullptr;
  if (_image) {
    _image->sprite = sprite;
  } else if (_spriteRenderer) {
    _spriteRenderer->sprite = sprite;
  } else {
    Log::Debug("アトラス関連のコンポーネントをつけてください");
    _playMode = PLAY_MODE::STOP;
  }
}

}  // namespace velden
