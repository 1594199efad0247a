// Tells the scene "Menu" which page to open at once.
// TODO: the direct way to the group ranking.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class MenuManager : public Component {
 public:
  bool IsDirectEmblemPage = false, IsDirectCombatGroupRankingPage = false;
};

}  // namespace velden
