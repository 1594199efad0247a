// Loads sprites into an image that is refilled: whatever order they arrive in, the one asked for last is shown.
#pragma once
#include "frame/sprites/atlas_image.h"

namespace velden {

class LatestSprite {
 public:
  // Once the sprite is loaded, switches the image on and calls `shown`.
  void Load(Ptr<AtlasImage> image, const String& path, Action<> shown = {});
  void Cancel() { ++*_latestRequest; }  // what is still loading is not shown

 private:
  Ref<int> _latestRequest = New<int>(0);
};

}  // namespace velden
