// One battle: its units, its rules and its random numbers. The conductor owns it. Each of its units and parts points to
// it, so that several battles can be fought side by side.
#pragma once
#include "combat/core/battle_random.h"
#include "combat/rules/battle_judge.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/battle_quest_rules.h"
#include "combat/rules/battle_tower_blessings.h"
#include "combat/rules/turn_counter.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/damage_calculator.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_units.h"

namespace velden {

struct Battle {
  explicit Battle(const QuestManager* quest = nullptr) : quest(quest) {}
  Battle(const Battle&) = delete;

  const QuestManager* quest;  // null outside quests
  bool isTutorial = false;
  bool hasRecommendedPower = false;  // the party's combat power reaches what the quest recommends
  bool IsRaid() const;

  BattleRandomGenerator random;  // seeded or restored by whoever begins the battle
  BattleTurnCounter turns;
  BattleWaveCounter waves;
  BattleQuestRules questRules{quest};
  BattleTowerBlessings towerBlessings{quest};
  BattleMemoryStone memoryStone{this};
  BattleMissions missions{this};
  BattleJudge judge{*this};
  DamageCalculator damageCalculator{*this};
  BattleUnits units{*this};
};

}  // namespace velden
