// How the lists of riders, tavrins and eggs report presses on their thumbnails.
#pragma once
#include <cstdint>

#include "engine/values/callback.h"

namespace velden {

class ThumbnailBase;

// Each is called with the entry's index. Set them before the list is filled.
struct ThumbnailPresses {
  Action<std::int32_t> OnThumbnailClick;
  Action<std::int32_t> OnThumbnailLongPress;  // called when a long press ends, even if it opens no profile

 protected:
  // These replace what the thumbnail's button did before.
  void WireClick(ThumbnailBase& thumbnail, std::int32_t index) const;
  // `beforeProfile` runs at the end of a long press, before the thumbnail opens its profile.
  void WirePresses(ThumbnailBase& thumbnail, std::int32_t index, Action<> beforeProfile) const;
};

}  // namespace velden
