// One battle: its units, its rules and its chances. The conductor owns it, and each of its units and parts knows it, so
// that battles can be fought side by side.
#pragma once
#include "combat/core/battle_random.h"
#include "combat/rules/judge_controller.h"
#include "combat/rules/mission_controller.h"
#include "combat/rules/quest_rule_controller.h"
#include "combat/rules/tower_bless_controller.h"
#include "combat/rules/turn_controller.h"
#include "combat/rules/wave_controller.h"
#include "combat/skills/damage_calc.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_unit_controller.h"

namespace velden {

struct Battle {
  explicit Battle(const QuestManager* quest = nullptr) : quest(quest) {}
  Battle(const Battle&) = delete;

  const QuestManager* quest;  // null outside quests
  bool isTutorial = false;
  bool isPartyStronger = false;  // than the enemies, as both are rated
  bool IsRaid() const;

  BattleRandomGenerator random;  // seeded or restored by whoever begins the battle
  BattleTurnController turns;
  BattleWaveController waves;
  BattleQuestRuleController questRule{quest};
  BattleTowerBlessController towerBless{quest};
  BattleMemoryStone memoryStone{this};
  BattleMissionController missions{this};
  BattleJudgeController judge{*this};
  BattleDamageCalcController damageCalc{*this};
  BattleUnitController units{*this};
};

}  // namespace velden
