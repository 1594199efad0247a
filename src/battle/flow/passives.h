// Carries out the passive skills that have fired, one by one, each with all the changes that it causes.
#pragma once
#include "battle/flow/changes.h"
#include "combat/skills/passive_queue.h"

namespace velden {

class BattlePassives : public BattlePart {
 public:
  BattlePassives(BattleCourse& course, BattleChanges& changes)
      : BattlePart(course), queue(course.battle.units), _changes(changes) {}

  PassiveQueue queue;
  BattleTask PlayPassives();        // all that have fired
  BattleTask PlayQueuedPassives();  // first those that are queued already, then all that have fired
  // Plays the changes made by the passives that have been carried out.
  BattleTask PlayPassiveChanges(const UnitList& units, bool isTurnStart);

  void SwitchPassiveSkills();                       // on and off, for all units
  void FirePassiveSkills(EnumBattleTiming timing);  // switches them first

  // ---- some of the changes on their own
  BattleTask AimAtRankChanges();
  BattleTask PlayRankChanges(bool isTurnStart);
  BattleTask AimAtGuards();
  BattleTask AnnounceGuards(bool isTurnStart);

  // ---- around the calculation of a blow
  static void ForgetFirings(BaseBattleUnit& attacker);
  void RunPassivesBeforeDamage(BaseBattleUnit& attacker, BaseBattleUnit& targetUnit, bool isTargetOnly, bool isSlip);
  void ShowPopsOfBlow(const BaseBattleUnit& attacker) const;
  static void EndDamageCalc(BaseBattleUnit& attacker,
                            BaseBattleUnit& targetUnit);  // and what passives granted for it

 private:
  BattleTask PlayQueue();
  enum class PassiveChange { GAUGES, RANKS, ANOMALY, GUARDS, FORM, RESURRECTION };  // in the order shown
  static bool HasPassiveChange(const BaseBattleUnit& unit, PassiveChange kind);
  static std::optional<PassiveChange> FindPassiveChange(const UnitList& units, bool isTurnStart);
  BattleTask AimAtPassiveChange(PassiveChange kind, const UnitList& among, bool isTurnStart);
  BattleTask PlayPassiveChange(PassiveChange kind, bool isTurnStart);
  BattleTask BeginAilmentsAfterGauges();
  BattleTask ChangeForms();
  BattleTask ChangeForm(BaseBattleUnit& unit);

  BattleChanges& _changes;
};

}  // namespace velden
