// Switches passive skills on and off, and carries out their effects.
#pragma once
#include <cstdint>

namespace velden {

class BaseBattleUnit;
class BattlePassiveSkill;
enum class EnumBattleTiming : std::int32_t;

struct BattlePassiveSkillEffectProcess {
  // TODO: switch them by their conditions, and leave the records of those whose timing has come.
  static void CheckOnPassiveSkillAllUnit() {}
  static void CheckOffPassiveSkillAllUnit() {}
  static void ForceOffPassiveSkillAllUnit() {}
  static void PassiveSkillEffectGrantAllUnit(EnumBattleTiming) {}
  static void PassiveSkillEffectGrantOneUnit(BaseBattleUnit&, EnumBattleTiming) {}

  static void ForceOffPassiveSkillOneUnit(BaseBattleUnit& unit);
  static void ForceOffPassiveSkillOneUnitResurrection(BaseBattleUnit& unit);  // but those that bring it back
  static void CheckSelfSubSkillCountDisable(BattlePassiveSkill& skill, BaseBattleUnit& unit, bool updateIcon);
};

}  // namespace velden
