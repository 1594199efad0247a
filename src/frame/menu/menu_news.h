// Where the menus call the player with a red mark: only to what ends today or can be collected now, and where stamina
// is full. What is merely new, or could be played, is marked on its own screen.
#pragma once

namespace velden {

struct MenuNews {
  static bool OfQuests();
  static bool OfArena();
  static bool OfDisaster();
  static bool OfTower();
  static bool OfBuildup();
  static bool OfShop();
};

}  // namespace velden
