// A tournament's how-to page, and the explanation of the top ranking.
#pragma once
#include "engine/values/string.h"

namespace velden {

// Formerly in BattleArenaCommon.
struct ArenaHowto {
  static bool IsExistHowto(const String& nodeId);
  static String CreateHowtoPath(const String& nodeId);
  static bool TakeFirstView(const String& nodeId);  // true once: it notes the page as shown
  static void OnPressHeaderDetailButtonAction(const String& nodeId, bool autoMode);  // `autoMode`: on the first visit
  static void OnPressTopRankingDetailButtonAction();
};

}  // namespace velden
