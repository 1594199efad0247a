// A tournament's how-to page, and the explanation of the top ranking.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct ArenaHowTo {
  static bool Exists(const String& nodeId);
  static String PathOf(const String& nodeId);
  static bool TakeFirstView(const String& nodeId);  // true once: it notes the page as shown
  static void Open(const String& nodeId, bool isFirstVisit);
  static void ExplainTopRanking();
};

}  // namespace velden
