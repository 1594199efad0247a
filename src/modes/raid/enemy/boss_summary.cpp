#include "modes/raid/enemy/boss_summary.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "master/tavrins/tavrins.h"
#include "modes/raid/dragon_rows.h"

namespace velden {

VELDEN_COMPONENT(RaidBossSummary, "RaidBossInfoController")

void RaidBossSummary::Set(const CommonRaidBossInfo& boss, const OutputRaidBattleEnd& battle) const {
  auto species = SpeciesOfDragon(boss);
  _bossName->text = species ? species->DisplayName : "";
  _bossLevel->text = Format("Lv.{0}", boss.RaidBossLevel);
  FillHpGauge(*_enemyHpSliderBefore, *_enemyHpText, battle.CurrentHp + battle.Damage, battle.MaxHp);
  FillHpGauge(*_enemyHpSliderFront, *_enemyHpText, battle.CurrentHp, battle.MaxHp);
}

}  // namespace velden
