// A part of the game that has opened to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease {
  String ContentReleaseId;
  std::uint32_t ViewRelease{};  // EnumTutorialViewRelease
};

}  // namespace velden
