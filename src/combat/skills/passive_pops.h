// Shows the name of a unit's first passive skill that is switched on and has an effect. Without a screen these do
// nothing.
#pragma once
#include <cstdint>

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectBeforeDamagePassiveSkillEffect : std::int32_t;
enum class EnumBattleEffectPassiveSkillEffect : std::int32_t;

// At once. `subject` is the effect's, -1 any.
void PopPassive(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, int subject = -1);

// When the damage is shown.
void PopWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect);
void PopSpecialWithDamage(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect);
void PopSpecialWithDamage(const BaseBattleUnit& unit,
                          EnumBattleEffectBeforeDamagePassiveSkillEffect effect);  // on or off

}  // namespace velden
