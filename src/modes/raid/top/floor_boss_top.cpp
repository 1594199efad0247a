#include "modes/raid/top/floor_boss_top.h"

#include "api/tower/raid.h"
#include "engine/objects/templates.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(UICanvasfloorBossTopController)

UICanvasfloorBossTopController::UICanvasfloorBossTopController() : RaidTopBase(EnumRaidBattleType::SOLO_RAID_BATTLE) {}

void UICanvasfloorBossTopController::SetUp() {
  _raidButton->gameObject().SetActive(TowerCommon::state->IsDispRaidButton);
  _raidBoss->SetData(TowerCommon::GetRaidBossInfo(/*isSolo=*/false), /*isBossTop=*/false);
  OnClick(_raidButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return TowerCommon::EnterRaid(this);
  });
}

}  // namespace velden
