// What the conductor's parts share: the battle, who acts in it, how it is played, and the phase that comes next. These
// are the parts. Each uses only those above it:
//
//   BattleSaving    saves the battle in the resume store, and resumes it
//   BattleChanges   plays what has been done to units: HP and SP, ailments, falls
//   BattlePassives  carries out passive skills that have fired
//   BattleAttack    an attack, its hits and effects, and the retaliation
//   BattleChoice    a unit's skill and target
//   BattleActions   a unit's action, from its beginning to the next unit's
//   BattleTurns, BattleWaves, BattleEndings
#pragma once
#include <memory>

#include "battle/flow/battle_phase.h"
#include "battle/flow/battle_task.h"
#include "combat/battle.h"

namespace velden {

class BattleTutorial;
struct CommonDefeatedWave;

// The player's settings for how a battle is played.
struct BattleSettings {
  AUTO_TYPE AutoType = AUTO_TYPE::NONE;
  bool SkipsPerformances = false;
  SPEED_TYPE SpeedType = SPEED_TYPE::SPEED_2;
};

struct BattleCourse {
  explicit BattleCourse(Ptr<QuestManager> quest);
  BattleCourse(const BattleCourse&) = delete;
  ~BattleCourse();

  Ptr<QuestManager> quest;
  bool isRaid;
  Battle battle;
  std::unique_ptr<BattleTutorial> tutorial;  // null outside the tutorial's battles

  BATTLE_PHASE phase = BATTLE_PHASE::NONE;
  BATTLE_PHASE requestedPhase = BATTLE_PHASE::NONE;  // begins with the next step; the last request wins
  BaseBattleUnit* actingUnit = nullptr;
  BaseBattleUnit* attacker = nullptr;  // the acting unit, or one that strikes back

  BattleSettings settings;
  bool IsAutoMode() const { return settings.AutoType != AUTO_TYPE::NONE; }
  bool SkipsPerformances() const { return settings.SkipsPerformances || settings.SpeedType == SPEED_TYPE::SPEED_MAX; }
  float playedSeconds = 0, autoSeconds = 0;  // in real time; the second counts only automatic play
  List<Ref<CommonDefeatedWave>> defeatedEnemies = List<Ref<CommonDefeatedWave>>::Empty();  // by wave

  BattleTaskRun tasks;
};

class BattlePart {
 public:
  explicit BattlePart(BattleCourse& course) : tasks(course.tasks), _course(course), _battle(course.battle) {}
  BattlePart(const BattlePart&) = delete;
  BattleTaskRun& tasks;  // shared by all parts

 protected:
  BattleUnits& Units() const { return _battle.units; }
  const UnitList& AllUnits() const { return _battle.units.AllUnitList; }
  BattleMissions& Missions() const { return _battle.missions; }

  void RequestPhase(BATTLE_PHASE phase) { _course.requestedPhase = phase; }
  bool HasRequestedPhase() const { return _course.requestedPhase != BATTLE_PHASE::NONE; }
  bool RequestEndIfDecided();             // false: the battle goes on
  void RequestEndOr(BATTLE_PHASE phase);  // the ending, if the battle is decided
  bool IsWaveCleared() const;             // and another wave follows
  BaseBattleUnit& DecidingEnemy() const;

  BattleCourse& _course;
  Battle& _battle;
};

}  // namespace velden
