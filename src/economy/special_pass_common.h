// Passes that the player buys for a while.
#pragma once

namespace velden {

struct SpecialPassCommon {
  static void Init() {}  // reads what was promoted last; on the way to the title
};

}  // namespace velden
