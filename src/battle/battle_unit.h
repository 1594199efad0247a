#pragma once
#include "battle/battle_action_table.h"
#include "engine/values/containers.h"

namespace velden {

struct BattleActiveSkillBase;

struct BaseBattleUnit {
  BattleActionTable ActionTable;
  List<Ref<BattleActiveSkillBase>> BattleActiveSkillList;  // the basic attack is the last; null: nothing was loaded
};

struct UnitEnemy : BaseBattleUnit {};

}  // namespace velden
