#pragma once
#include "engine/values/string.h"

namespace velden {

// One switch of the modal by which the player sorts and filters a list.
struct PartySortModalController_FilterInfo {
  String Key;  // its label, and what tells it from the others
  bool Value{};
};

}  // namespace velden
