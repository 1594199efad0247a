// The page for which the scene "Menu" was entered: its way back leaves the scene.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class MenuManager : public Component {
 public:
  bool IsDirectEmblemPage = false, IsDirectCombatGroupRankingPage = false;

  static Ptr<MenuManager> Current();  // null: the menu was entered the usual way
  static bool IsForEmblemPage();
};

}  // namespace velden
