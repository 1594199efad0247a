// Which damage shot shows the targets of a skill, those of an effect, or a list of units.
#pragma once
#include "combat/core/action_cues.h"
#include "master/enums/skills.h"

namespace velden {

enum class EnumBattleActiveSkillEffectTarget : std::int32_t;

DAMAGE_CAMERA CameraOfUnit(const BaseBattleUnit& unit);
DAMAGE_CAMERA CameraOfSide(bool isPlayerOrFriend);
DAMAGE_CAMERA CameraOfUnits(const UnitList& units);  // ALL for both sides, NONE for nobody

// Targets without a shot of their own get the one of the enemies' side.
DAMAGE_CAMERA GetDamageCamera(const BaseBattleUnit& actingUnit, EnumBattleSkillTarget targetType);
DAMAGE_CAMERA GetDamageCamera(const BaseBattleUnit& actingUnit, EnumBattleActiveSkillEffectTarget targetType);
DAMAGE_CAMERA GetDamageCamera(const UnitList& units);

}  // namespace velden
