// The explanations of a content, shown on its first visit or on request.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

struct ContentFirstViewTutorial {
  // TODO: the popup with the explanation's pages, on this layer; `endAction` belongs at its closing.
  static void ContentViewTutorialExec(const String& /*contentExplanation*/, const Action<>& endAction, int /*layer*/) {
    if (endAction) endAction();
  }
};

}  // namespace velden
