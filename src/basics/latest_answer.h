// When a server last told its time, by its clock and by the device's.
#pragma once
#include "engine/objects/world.h"

namespace velden {

struct LatestAnswer {
  static constinit Global<LatestAnswer> state;
  std::uint64_t serverTime = 0, deviceTime = 0;
};

}  // namespace velden
