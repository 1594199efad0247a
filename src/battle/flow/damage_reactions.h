// Turns result records into HP, SP and deaths. The records wait in one queue, ordered by hit number and then by
// arrival. The view can only delay the first one, so the order is the same on every screen.
#pragma once
#include <variant>
#include <vector>

#include "combat/units/results.h"

namespace velden {

class BattleActiveSkillBase;

class BattleDamageReactions {
 public:
  void Enqueue(BaseBattleUnit& targetUnit, const ReceivedHit& record);
  void Enqueue(BaseBattleUnit& targetUnit, const HpSpChange& record, bool isTurnStart = false);
  void Enqueue(BaseBattleUnit& targetUnit, const AnomalyDamage& record, int hitNo);

  // Applies the records that are due. True once the queue is empty. A hit counts as one of the acting unit's skill,
  // even if it strikes back at that skill.
  bool LandDue(const BaseBattleUnit* actingUnit);

  std::vector<BaseBattleUnit*> unannouncedFalls;
  bool HasWork() const { return !_queue.empty() || !unannouncedFalls.empty(); }

 private:
  struct Reaction {
    BaseBattleUnit* unit;
    int hitNo;
    std::variant<ReceivedHit, HpSpChange> record;
    bool isTurnStart = false;
  };
  void Enqueue(const Reaction& reaction);
  void Land(const Reaction& reaction, const BaseBattleUnit* actingUnit);
  void FallOrFlinch(BaseBattleUnit& targetUnit, bool isCritical, const BattleActiveSkillBase* activeSkill);

  std::vector<Reaction> _queue;
  std::size_t _head = 0;
  int _dueHitNo = 0;  // hits up to this number are due
};

// A unit that has run away or is dead for good has no gauge, and its records are skipped.
bool HasGauge(const BaseBattleUnit& unit);

// Applies a record at once, without a reaction. `actingUnit` is for the hit effect, and may be null.
void ApplyRecord(BaseBattleUnit& unit, const ReceivedHit& hit, const BaseBattleUnit* actingUnit);
void ApplyRecord(BaseBattleUnit& unit, const HpSpChange& change, bool isTurnStart);

// Missions count an effect that the unit blocks as a hit without damage or attribute.
void CountBlockedHit(const BaseBattleUnit& unit);
void ShowBlockedHit(const BaseBattleUnit& unit, int hitNo);  // and counts it

void PlayFall(BaseBattleUnit& unit, float delay = 0);  // also ends its changed form

}  // namespace velden
