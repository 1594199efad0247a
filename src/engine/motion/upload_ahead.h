// Pictures reach the graphics card when they are first drawn, and large ones hold up that frame.
#pragma once
#include "engine/draw/sprite.h"
#include "engine/values/ref.h"

namespace velden {

void UploadAhead(const Ref<Sprite>& sprite);  // before it is seen; each frame sends one of those that wait

}  // namespace velden
