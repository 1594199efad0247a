// Each shows the name of the unit's first passive skill that is switched on and has the given effect. Without a screen
// they do nothing.
#pragma once
#include <cstdint>

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectBeforeDamagePassiveSkillEffect : std::int32_t;
enum class EnumBattleEffectPassiveSkillEffect : std::int32_t;

// Shown at once. `subject` is that of the effect; -1: any.
void ShowPassivePop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, int subject = -1);

// Shown together with the damage.
void ShowPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect);
void ShowSpecialPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect);
// This one also considers skills that are switched off.
void ShowSpecialPopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectBeforeDamagePassiveSkillEffect effect);

}  // namespace velden
