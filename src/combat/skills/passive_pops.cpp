#include "combat/skills/passive_pops.h"

#include "combat/core/cue.h"
#include "combat/skills/passive_process.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

using PerformTypeOf = BattlePassiveSkillEffectProcess::PERFORM_TYPE (*)(const BattlePassiveSkillEffect&);

// With `typeOf`, only skills of the type SPECIAL are shown.
template <class Match>
void PopPassives(const BaseBattleUnit& unit, cue::PassivePop::When when, bool duplicate, Match match,
                 PerformTypeOf typeOf = nullptr) {
  if (!BattleCommon::View) return;
  for (const auto& skill : unit.PassiveSkillList) {
    if (!match(*skill)) continue;
    if (!typeOf || typeOf(*skill->PassiveEffect) == BattlePassiveSkillEffectProcess::PERFORM_TYPE::SPECIAL)
      ShowCue(cue::PassivePop{&unit, skill.get(), when});
    if (!duplicate) return;
  }
}

}  // namespace

void DispPopEx(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, int type, bool duplicate) {
  PopPassives(unit, cue::PassivePop::When::NOW, duplicate, [&](const BattlePassiveSkill& skill) {
    if (type == -1) return skill.CheckExistSkillEffect(effect, true);
    return skill.CheckExistSkillEffect(effect, static_cast<std::uint32_t>(type), true);
  });
}

void AddAfterPop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect) {
  PopPassives(unit, cue::PassivePop::When::WITH_DAMAGE, false,
              [&](const BattlePassiveSkill& skill) { return skill.CheckExistSkillEffect(effect, true); });
}

void AddAfterSpecialPop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, bool isDuplicate) {
  PopPassives(
      unit, cue::PassivePop::When::WITH_DAMAGE_SPECIAL, isDuplicate,
      [&](const BattlePassiveSkill& skill) { return skill.CheckExistSkillEffect(effect, true); },
      BattlePassiveSkillEffectProcess::CheckPerformType);
}

void AddAfterSpecialBeforeDamagePop(const BaseBattleUnit& unit, EnumBattleEffectBeforeDamagePassiveSkillEffect effect) {
  PopPassives(
      unit, cue::PassivePop::When::WITH_DAMAGE_SPECIAL, false,
      [&](const BattlePassiveSkill& skill) { return skill.CheckExistBeforeDamageSkillEffect(effect); },
      BattlePassiveSkillEffectProcess::CheckBeforeDamagePerformType);
}

}  // namespace velden
