#include "battle/flow/battle_tables.h"

#include "master/arena/arena_quests.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/battle/enemy_actions.h"
#include "master/enums/quests.h"
#include "master/loading.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_effects.h"
#include "master/quests/quest_rules.h"
#include "master/raid/guardian_dragons.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class... T>
void AddLoads(Tasks& loads) {
  for (Task& load : MasterLoading::LoadTasksOf<T...>()) loads.Add(std::move(load));
}

}  // namespace

Tasks BattleTableLoads(const QuestManager& quest) {
  Tasks loads;
  AddLoads<MasterBattleBlockSet, MasterBattleEnemyParty, MasterBattleEnemyTavrin, MasterBattleEnemyTag,
           MasterBattleActionTable, MasterBattleActionCondition, MasterBattleActionWeight>(loads);
  if (!IsInTutorial())
    AddLoads<MasterQuestRule, MasterQuestRuleEffect, MasterQuestRuleSet, MasterQuestRuleTarget,
             MasterEventSpecialEffectDamageUp, MasterEventSpecialEffectParameterUp, MasterEventSpecialEffectAddDrop,
             MasterEventSpecialEffectPointIncrease>(loads);
  if (quest.QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST)
    AddLoads<MasterQuestBattleArenaQuest, MasterQuestBattleArenaMission, MasterQuestBattleArenaMissionReward>(loads);
  if (quest.QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST)
    AddLoads<MasterQuestDragonHeavenDisasterNode, MasterQuestDragonHeavenDisasterQuest,
             MasterQuestDragonHeavenDisasterRewardAddDrop, MasterQuestDragonHeavenDisasterRewardFix,
             MasterQuestDragonHeavenDisasterMission, MasterQuestDragonHeavenDisasterMissionReward,
             MasterQuestDragonHeavenDisasterRewardRandomGroup, MasterQuestDragonHeavenDisasterRewardRandom,
             MasterEventDragonHeavenDisasterReferenceQuestInfo>(loads);
  if (quest.IsRaidBattle())
    AddLoads<MasterRaidGuardianDragonCommon, MasterRaidGuardianDragon, MasterRaidGuardianDragonAttributeResistance,
             MasterRaidGuardianDragonAnomalyResistance, MasterRaidGuardianDragonLoseCondition>(loads);
  return loads;
}

void ReleaseArenaTables() {
  MasterQuestBattleArenaMission::Instance().Release();
  MasterQuestBattleArenaQuest::Instance().Release();
  MasterQuestBattleArenaMissionReward::Instance().Release();
}

}  // namespace velden
