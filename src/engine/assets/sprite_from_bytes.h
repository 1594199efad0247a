#pragma once
#include "engine/draw/sprite.h"
#include "engine/platform/worker.h"

namespace velden {

// Of a picture that was downloaded by itself; a worker decodes it. Null: it is broken.
WorkResult<Ref<Sprite>> SpriteFromBytes(std::string bytes);

}  // namespace velden
