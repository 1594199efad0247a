#pragma once
#include "engine/values/string.h"

namespace velden {

struct AccessoryCommon {
  static bool IsPossessionAccessory(const String& accessoryId);  // one's own id, not that of its kind
};

}  // namespace velden
