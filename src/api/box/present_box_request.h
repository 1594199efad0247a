// The calls of the present box. Each updates `presentBoxListInfo`. What the player receives reaches his belongings with
// the Refresh that follows.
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
