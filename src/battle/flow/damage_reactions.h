// Where result records become HP, SP and deaths. They wait in one queue, by their hit's number and then in the order in
// which they came. The view only holds the first one back, so the order is the same on every screen.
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

  // Lands what is due. True once the queue is empty. A hit counts as one of the acting unit's skill, also when it
  // strikes back at that skill.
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
  int _dueHitNo = 0;  // of the hits that are due
};

// A unit that has run away, or is dead for good, has no gauge, and records pass it by.
bool HasGauge(const BaseBattleUnit& unit);

// At once, and without a reaction. `actingUnit` is for the hit effect, and may be null.
void ApplyRecord(BaseBattleUnit& unit, const ReceivedHit& hit, const BaseBattleUnit* actingUnit);
void ApplyRecord(BaseBattleUnit& unit, const HpSpChange& change, bool isTurnStart);

// For the missions, an effect that the unit blocks is a hit without damage or attribute.
void CountBlockedHit(const BaseBattleUnit& unit);
void ShowBlockedHit(const BaseBattleUnit& unit, int hitNo);  // and counts it

void PlayFall(BaseBattleUnit& unit, float delay = 0);  // ends its changed form

}  // namespace velden
