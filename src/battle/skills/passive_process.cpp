#include "battle/skills/passive_process.h"

#include "battle/skills/passive_skill.h"

namespace velden {

// TODO: switch the unit's passive skills off, and take their effects back.
void BattlePassiveSkillEffectProcess::ForceOffPassiveSkillOneUnit(BaseBattleUnit&) {}
void BattlePassiveSkillEffectProcess::ForceOffPassiveSkillOneUnitResurrection(BaseBattleUnit&) {}

// TODO: only of a skill that counts itself; with its last use, switch it off and update the icons.
void BattlePassiveSkillEffectProcess::CheckSelfSubSkillCountDisable(BattlePassiveSkill& skill, BaseBattleUnit&, bool) {
  if (skill.IsCountCheck && skill.Count > 0) --skill.Count;
}

}  // namespace velden
