// Shows the names of a unit's passive skills that are switched on and have an effect. Without a screen these do
// nothing.
#pragma once
#include <cstdint>

namespace velden {

class BaseBattleUnit;
enum class EnumBattleEffectBeforeDamagePassiveSkillEffect : std::int32_t;
enum class EnumBattleEffectPassiveSkillEffect : std::int32_t;

// At once. `type` is the effect's select type, -1 any; only the first skill is shown unless `duplicate`.
void DispPopEx(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect, int type = -1,
               bool duplicate = false);

// When the damage is shown.
void AddAfterPop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect);
void AddAfterSpecialPop(const BaseBattleUnit& unit, EnumBattleEffectPassiveSkillEffect effect,
                        bool isDuplicate = false);
void AddAfterSpecialBeforeDamagePop(const BaseBattleUnit& unit,
                                    EnumBattleEffectBeforeDamagePassiveSkillEffect effect);  // on or off

}  // namespace velden
