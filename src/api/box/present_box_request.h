// The calls of the present box; each brings `presentBoxListInfo` up to date. What is received reaches the player's
// belongings with the Refresh that follows.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputBoxPresentListOpen;

struct PresentBoxRequest {
  static Ref<AnyCall> Presents();
  static Call<OutputBoxPresentListOpen> Open(const List<String>& presentIds);
  static Call<OutputBoxPresentListOpen> OpenAll();
};

}  // namespace velden
