// Tells the scene "Menu" which page to open at once:
//
//   MenuManager::Keep().IsDirectEmblemPage = true;
//   ExSceneManager::LoadScene(this, "Menu", FadeInOut::FADE_TIME::SUPER_SHORT, true);
#pragma once
#include "engine/objects/component.h"

namespace velden {

class MenuManager : public Component {
 public:
  bool IsDirectEmblemPage = false, IsDirectCombatGroupRankingPage = false;

  static MenuManager& Keep();      // a new one, which lives until the menu is left
  static Ptr<MenuManager> Kept();  // null: the menu was entered the usual way
  static bool IsForEmblemPage();
};

}  // namespace velden
