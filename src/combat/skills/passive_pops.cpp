#include "combat/skills/passive_pops.h"

#include <algorithm>

#include "combat/core/cue.h"
#include "combat/skills/passive_rules.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"

namespace velden {
namespace {

using PerformTypeOf = PassiveSkillRules::PERFORM_TYPE (*)(const BattlePassiveSkillEffects&);

// With `typeOf`, it is shown only if its type is SPECIAL.
template <class Match>
void ShowFirstPop(const BaseBattleUnit& unit, cue::PassivePop::When when, Match match, PerformTypeOf typeOf = nullptr) {
  if (!BattleCommon::View) return;
  auto skill = std::ranges::find_if(unit.PassiveSkillList, [&](const auto& skill) { return match(*skill); });
  if (skill == unit.PassiveSkillList.end()) return;
  if (!typeOf || typeOf(*(*skill)->Effects) == PassiveSkillRules::PERFORM_TYPE::SPECIAL)
    ShowCue(cue::PassivePop{&unit, skill->get(), when});
}

}  // namespace

void ShowPassivePop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, int subject) {
  ShowFirstPop(unit, cue::PassivePop::When::NOW, [&](const BattlePassiveSkill& skill) {
    if (subject == -1) return skill.HasEffect(effect, /*onlyIfOn=*/true);
    return skill.HasEffect(effect, static_cast<std::uint32_t>(subject), /*onlyIfOn=*/true);
  });
}

void ShowPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect) {
  ShowFirstPop(unit, cue::PassivePop::When::WITH_DAMAGE,
               [&](const BattlePassiveSkill& skill) { return skill.HasEffect(effect, /*onlyIfOn=*/true); });
}

void ShowSpecialPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect) {
  ShowFirstPop(
      unit, cue::PassivePop::When::WITH_DAMAGE_SPECIAL,
      [&](const BattlePassiveSkill& skill) { return skill.HasEffect(effect, /*onlyIfOn=*/true); },
      PassiveSkillRules::PerformTypeOfEffect);
}

void ShowSpecialPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectBeforeDamagePassiveSkillEffect effect) {
  ShowFirstPop(
      unit, cue::PassivePop::When::WITH_DAMAGE_SPECIAL,
      [&](const BattlePassiveSkill& skill) { return skill.HasBeforeDamageEffect(effect); },
      PassiveSkillRules::BeforeDamagePerformTypeOf);
}

}  // namespace velden
