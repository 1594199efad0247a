#include "battle/flow/course.h"

#include "battle/flow/battle_tutorial.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/wave_counter.h"
#include "master/enums/quests.h"
#include "state/quest/quest_manager.h"

namespace velden {

BattleCourse::BattleCourse(Ptr<QuestManager> quest) : quest(quest), isRaid(quest->IsRaidBattle()), battle(&*quest) {}
BattleCourse::~BattleCourse() = default;

bool BattlePart::IsWaveCleared() const { return !_battle.waves.IsLastWave() && _battle.judge.IsWon(); }

BaseBattleUnit& BattlePart::DecidingEnemy() const {
  BaseBattleUnit* boss = Units().GetBossUnit();
  if (boss && _course.quest->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return *boss;
  return *Units().GetLastDeadEnemy();
}

bool BattlePart::RequestEndIfDecided() {
  using enum BATTLE_PHASE;
  if (_battle.waves.IsLastWave() && _battle.judge.IsWon())
    RequestPhase(DecidingEnemy().HasDefeatScene() ? DISASTER_BOSS_DEFEAT : LAST_FALL);
  else if (_battle.judge.IsLost())
    RequestPhase(_course.isRaid ? RAID_DEFEAT : DEFEAT);
  else
    return false;
  return true;
}

void BattlePart::RequestEndOr(BATTLE_PHASE phase) {
  if (!RequestEndIfDecided()) RequestPhase(phase);
}

}  // namespace velden
