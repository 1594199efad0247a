// The icon of one status of a unit.
#pragma once
#include "battle/hud/battle_icons.h"
#include "engine/objects/component.h"

namespace velden {

class UIBattleStatusIconController : public Component {
 public:
  enum class DISP_TYPE { IN, STAY, OUT };
  // TODO: show the icon and its rank, and give UI/Battle/Prefab/UiParts032 its template.
  void SetStatusIcon(const BattleIcons::StatusIconData&, DISP_TYPE, bool /*isFlash*/) {}
};

}  // namespace velden
