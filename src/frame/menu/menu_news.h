// Whether a button of the menus has a red mark. Only what ends today, what can be collected now and a full stamina call
// the player. What is merely new, or could be played, is marked on its own screen.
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
