// The screen before the guardian dragon at the end of a floor, whom the player fights alone and without stamina. The
// scene "Tower" shows it in place of the climb.
#pragma once
#include "modes/raid/parts/boss_panel.h"
#include "modes/raid/raid_screen_base.h"

namespace velden {

class FloorBossScreen : public RaidScreenBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/FloorBossTop";
  static constexpr auto NormalStaminaBonusId = "1倍";

  FloorBossScreen();

 private:
  void ShowPartsOfThisRaid() override;
  String StaminaBonusId() const override { return NormalStaminaBonusId; }

  Part<Button> _raidButton{this, "_raidButton"};  // to the group's dragon
  Part<RaidButton> _raidBoss{this, "_raidButton"};
};

}  // namespace velden
