// The conditions for taking an entry of an enemy's action table.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

class BaseBattleUnit;
class BattlePassiveSkill;
enum class EnumBattleConditionActionTableType : std::int32_t;

struct BattleActionConditionSet {
  struct Condition {
    EnumBattleConditionActionTableType ConditionType{};
    std::uint32_t Anomaly = 0;  // an EnumBattleAnomaly
    std::uint32_t Amount = 0;   // a rate in ten-thousandths, a turn or a number of units
    String PassiveSkillId;
    const BattlePassiveSkill* PassiveSkill = nullptr;  // that skill, if the unit has it
  };

  String Id;
  std::vector<Condition> Conditions;

  explicit BattleActionConditionSet(const String& id);
  void FindPassiveSkills(const BaseBattleUnit& unit);
  // True if there are conditions and all of them hold. Those after one that fails don't draw.
  bool DrawConditions(const BaseBattleUnit& unit) const;
};

}  // namespace velden
