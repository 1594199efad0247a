// Switches passive skills on and off, and carries out their effects.
#pragma once

namespace velden {

class BaseBattleUnit;
class BattlePassiveSkill;

struct BattlePassiveSkillEffectProcess {
  static void ForceOffPassiveSkillOneUnit(BaseBattleUnit& unit);
  static void ForceOffPassiveSkillOneUnitResurrection(BaseBattleUnit& unit);  // but those that bring it back
  static void CheckSelfSubSkillCountDisable(BattlePassiveSkill& skill, BaseBattleUnit& unit, bool updateIcon);
};

}  // namespace velden
