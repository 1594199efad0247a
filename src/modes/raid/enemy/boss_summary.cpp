#include "modes/raid/enemy/boss_summary.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "master/tavrins/tavrins.h"
#include "modes/raid/dragon_rows.h"

namespace velden {

VELDEN_COMPONENT(RaidBossSummary)

void RaidBossSummary::Set(const CommonRaidBossInfo& boss, const OutputRaidBattleEnd& battle) const {
  auto kind = KindOfDragon(boss);
  bossName->text = kind ? kind->DisplayName : "";
  bossLv->text = Format("Lv.{0}", boss.RaidBossLevel);
  const OutputRaidBattleEnd& end = battle;
  ShowHp(*_enemyHpSliderBefore, *_enemyHpText, end.CurrentHp + end.Damage, end.MaxHp);
  ShowHp(*_enemyHpSliderFront, *_enemyHpText, end.CurrentHp, end.MaxHp);
}

}  // namespace velden
