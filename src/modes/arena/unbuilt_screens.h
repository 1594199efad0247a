// The arena's screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

class BattleArenaSeasonPassTopController : public Component {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/UICanvasSeasonPassTop";
};

}  // namespace velden
