// The passive skills that have fired, queued until the conductor carries them out and shows them.
#pragma once
#include <optional>

#include "combat/skills/passive_rules.h"
#include "combat/units/results.h"

namespace velden {

struct QueuedPassive {
  using PERFORM_TYPE = PassiveSkillRules::PERFORM_TYPE;
  QueuedPassive(BaseBattleUnit& unit, const FiredPassive& fired);

  BaseBattleUnit* Owner;
  PERFORM_TYPE PerformType;
  FiredPassive Fired;

  void Run() const;
  bool HasPopWhenRun() const;
  bool IsSpecial() const { return PerformType == PERFORM_TYPE::SPECIAL; }
  bool ChangesForm() const { return PerformType == PERFORM_TYPE::METAMORPHOSE; }
};

class BattleUnits;

class PassiveQueue {
 public:
  explicit PassiveQueue(const BattleUnits& units) : _units(units) {}

  using Taken = std::optional<QueuedPassive>;

  // Both take the fired passives from all units. The first replaces what is still queued, the second adds to its end.
  void ReplaceFromUnits();
  void AppendFromUnits();
  void Clear() { _queue.clear(); }
  bool HasWork() const { return !_queue.empty(); }

  // First those with the timing IMMEDIATELY, then the others, then changes of form. Within each group, those of
  // `actingUnit` (which may be null) come first, then by turn order, then as they were queued.
  Taken TakeNextOfAll(const BaseBattleUnit* actingUnit);
  Taken TakeNextButForms(const BaseBattleUnit* actingUnit, bool onlyOfEnemies = false);
  Taken TakeNextForm(const BaseBattleUnit* actingUnit);

 private:
  template <class Match>
  Taken TakeFirst(const BaseBattleUnit* actingUnit, Match match);

  const BattleUnits& _units;
  std::vector<QueuedPassive> _queue;
};

}  // namespace velden
