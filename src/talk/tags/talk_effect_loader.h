// The templates of the effects that a script's header names.
// TODO: load and keep them.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct TalkEffectLoader {
  static void Load(const std::vector<String>&) {}
  static bool IsResourceLoading() { return false; }
};

}  // namespace velden
