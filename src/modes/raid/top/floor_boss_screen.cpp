#include "modes/raid/top/floor_boss_screen.h"

#include "api/tower/raid.h"
#include "engine/objects/templates.h"
#include "modes/tower/tower_ways.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"

namespace velden {

VELDEN_COMPONENT(FloorBossScreen, "UICanvasFloorBossTopController")

FloorBossScreen::FloorBossScreen() : RaidScreenBase(EnumRaidBattleType::SOLO_RAID_BATTLE) {}

void FloorBossScreen::ShowPartsOfThisRaid() {
  _raidButton->gameObject().SetActive(TowerCommon::state->ShowsRaidButton);
  _raidBoss->Set(TowerFloors::GetRaidBossInfo(/*isSolo=*/false));
  OnClick(_raidButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return TowerWays::EnterRaid(this);
  });
}

}  // namespace velden
