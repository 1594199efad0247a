#pragma once
#include "engine/draw/sprite.h"
#include "engine/platform/worker.h"

namespace velden {

// Makes a sprite from a picture that was downloaded on its own. A worker decodes it. Null: the picture is broken.
WorkResult<Ref<Sprite>> SpriteFromBytes(std::string bytes);

}  // namespace velden
