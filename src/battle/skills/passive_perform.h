// The passive skills that have fired, queued until the conductor carries them out and shows them.
#pragma once
#include <optional>

#include "battle/units/results.h"

namespace velden {

// TODO: carry it out, and tell whether its name is shown.
struct BattlePassiveSkillPerformData {
  BaseBattleUnit* Owner = nullptr;
  BattleUnitPassiveSkillResultInfo ResultInfo;

  void ExecutionPassiveSkill() {}
  bool CheckExecutionPopEnable() const { return false; }
};

// TODO: take the units' records, and hand them out in their order.
class BattlePassiveSkillPerformController {
 public:
  void SetupPerformData() {}
  void UpdatePerformData() {}
  // `actionUnit` may be null.
  std::optional<BattlePassiveSkillPerformData> GetNextPerformInfoDefault(const BaseBattleUnit* /*actionUnit*/,
                                                                         bool /*isEnemyOnly*/ = false) {
    return std::nullopt;
  }
};

}  // namespace velden
