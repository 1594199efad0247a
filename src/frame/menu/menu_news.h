// Whether a menu button has a red mark. Only things that end today, things that can be collected and a full stamina get
// one. What is merely new, or could be played, is marked on its own screen.
#pragma once

namespace velden {

struct MenuNews {
  static bool HasQuestNews();
  static bool HasArenaNews();
  static bool HasDisasterNews();
  static bool HasTowerNews();
  static bool HasBuildupNews();
  static bool HasShopNews();
};

}  // namespace velden
