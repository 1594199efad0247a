// The best players of the arena, as the menu shows them.
#pragma once
#include "engine/objects/component.h"

namespace velden {

// TODO: the screen itself.
class BattleArenaTopRankingListController : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingList";
};

}  // namespace velden
