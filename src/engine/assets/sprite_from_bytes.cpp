#include "engine/assets/sprite_from_bytes.h"

#include "engine/draw/picture.h"
#include "engine/draw/texture.h"

namespace velden {

WorkResult<Ref<Sprite>> SpriteFromBytes(std::string bytes) {
  return Worker::Run([bytes = std::move(bytes)]() -> Ref<Sprite> {
    auto picture = Picture::Decode(bytes);
    if (!picture) return nullptr;
    auto sprite = New<Sprite>();
    sprite->texture = std::make_shared<Texture>(*picture);
    sprite->width = static_cast<float>(picture->width);
    sprite->height = static_cast<float>(picture->height);
    return sprite;
  });
}

}  // namespace velden
