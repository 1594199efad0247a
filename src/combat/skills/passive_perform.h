// The passive skills that have fired, queued until the conductor carries them out and shows them.
#pragma once
#include <optional>

#include "combat/skills/passive_process.h"
#include "combat/units/results.h"

namespace velden {

struct BattlePassiveSkillPerformData {
  using PERFORM_TYPE = BattlePassiveSkillEffectProcess::PERFORM_TYPE;
  BattlePassiveSkillPerformData(BaseBattleUnit& unit, const BattleUnitPassiveSkillResultInfo& info);

  BaseBattleUnit* Owner;
  PERFORM_TYPE PerformType;
  BattleUnitPassiveSkillResultInfo ResultInfo;

  void Execute() const;
  bool PopsWhenExecuted() const;
  bool CheckExecutionSpecialPopEnable() const { return PerformType == PERFORM_TYPE::SPECIAL; }
};

class BattleUnitController;

class BattlePassiveSkillPerformController {
 public:
  explicit BattlePassiveSkillPerformController(const BattleUnitController& units) : _units(units) {}

  using Taken = std::optional<BattlePassiveSkillPerformData>;

  // Both take the records away from all units. The second leaves what is still queued in front of them.
  void TakeFiredAnew();
  void TakeMoreFired();
  void Clear() { _queue.clear(); }
  bool HasWork() const { return !_queue.empty(); }

  // First those of the timing IMMEDIATELY, then the others, then changes of form. Within each, those of `actionUnit`
  // (which may be null), then by the order of the turn, then as they were queued.
  Taken TakeNextOfAll(const BaseBattleUnit* actionUnit);
  Taken TakeNext(const BaseBattleUnit* actionUnit, bool isEnemyOnly = false);  // no changes of form
  Taken TakeNextChangeOfForm(const BaseBattleUnit* actionUnit);

 private:
  template <class Match>
  Taken TakeFirst(const BaseBattleUnit* actionUnit, Match match);

  const BattleUnitController& _units;
  std::vector<BattlePassiveSkillPerformData> _queue;
};

}  // namespace velden
