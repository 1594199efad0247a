// A part of the game that has opened to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonAllContentRelease {
  String ContentReleaseId;
  std::uint32_t ViewRelease{};  // 0: unseen, 1: announced, 2: explained
};

}  // namespace velden
