// The call that hatches an egg into a slot of a rider's stock. The eggs that are left come with the Refresh that
// follows.
#pragma once
#include "net/any_call.h"

namespace velden {

struct EggRequest {
  // Its twin is sent until the tutorial is over. `location` is a HatchingPlace.
  static Ref<AnyCall> Hatch(const String& personId, const String& tavrinId, std::uint32_t slotNo,
                            std::uint32_t location);
};

}  // namespace velden
