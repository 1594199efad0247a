// An attack, from its announcement to the retaliation by its targets.
#pragma once
#include <vector>

#include "battle/flow/passives.h"
#include "battle/flow/presentation_plan.h"

namespace velden {

class BattleAttack : public BattlePart {
 public:
  BattleAttack(BattleCourse& course, BattleChanges& changes, BattlePassives& passives)
      : BattlePart(course), _changes(changes), _passives(passives) {}

  // ---- its announcement, its calculation and its scene (attack.cpp)
  BattleTask BeginAttack();
  BattleTask CalcAttack();
  BattleTask PlayTagCutIns();
  BattleTask BeginSkillScene();
  BattleTask EndAttackScene();

  // ---- its hits (damage.cpp)
  BattleTask PlayHits();
  BattleTask PlayAftermath();

  // ---- its effects: ailments first, then the others (skill_effects.cpp)
  BattleTask PlayAilmentEffects();
  BattleTask PlayOtherEffects();

  // ---- reflections and counter attacks (retaliation.cpp)
  BattleTask ReflectAttack();
  BattleTask CounterAttack();

 private:
  // ---- attack.cpp
  BattleTask PresentMemoryStone();
  void CalcHits();
  BattleTask PlaySceneEndEffects();
  BattleTask ShowRisenRocks();
  void RestoreField();

  // ---- damage.cpp
  static void ShowHeldPops();
  void EnqueueHits();
  BattleTask EndMemoryStone();
  void EndAttack();
  void RequestRetaliationOrNextAction();

  // ---- skill_effects.cpp
  using Effect = ActiveEffect;
  using When = Effect::When;
  BattleTask PlayAilmentEffect(const PlannedEffect& entry);
  BattleTask PlayEffect(const PlannedEffect& entry, const Effect& effect);
  BattleTask AnnounceEffect(const PlannedEffect& entry, const Effect& effect);
  BattleTask AnnounceOreRocksSleep();
  const PlannedEffect* NextPlanEntry(When type) const { return _plan.NextEntry(type); }
  bool IsForEverybody(const PlannedEffect& entry) const;
  UnitList GetUnitsOfPass(const PlannedEffect& entry, bool isActingSide) const;
  bool ShowEffectLine(const PlannedEffect& entry, const Effect& effect, EFFECT_OUTCOME outcome,
                      const UnitList& among) const;

  // ---- retaliation.cpp
  struct Cover {
    int unitNo = -1;
    bool isIgnored = false, showsPassive = false;
    bool operator==(const Cover&) const = default;
  };
  using Covers = FixedList<Cover, 2 * UnitNoCount>;
  Covers GetCoversOfAttack() const;
  static Covers GetCoversOfEffect(const PlannedEffect& entry);
  BattleTask AnnounceCovers(Covers covers);
  BaseBattleUnit* FirstToReflect() const;
  BaseBattleUnit* FirstToCounter() const;
  void ReflectHit(BaseBattleUnit& unit, BaseBattleUnit& target);

  BattleChanges& _changes;
  BattlePassives& _passives;
  std::vector<PlannedHit> _calculatedHits;
  PresentationPlan _plan{_battle.units};
};

}  // namespace velden
