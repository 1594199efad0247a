#include "modes/raid/enemy/boss_summary.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "master/tavrins/tavrins.h"
#include "modes/raid/dragon_rows.h"

namespace velden {

VELDEN_COMPONENT(RaidBossInfoController)

void RaidBossInfoController::Set(const CommonRaidBossInfo& bossInfo, const OutputRaidBattleEnd& battleEndInfo) const {
  auto kind = KindOfDragon(bossInfo);
  bossName->text = kind ? kind->DisplayName : "";
  bossLv->text = Format("Lv.{0}", bossInfo.RaidBossLevel);
  const OutputRaidBattleEnd& end = battleEndInfo;
  ShowHp(*_enemyHpSliderBefore, *_enemyHpText, end.CurrentHp + end.Damage, end.MaxHp);
  ShowHp(*_enemyHpSliderFront, *_enemyHpText, end.CurrentHp, end.MaxHp);
}

}  // namespace velden
