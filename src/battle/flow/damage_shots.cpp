#include "battle/flow/damage_shots.h"

#include "battle/flow/action_steps.h"
#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "master/battle/active_effects.h"

namespace velden {
namespace {

// Both enums of targets have members of these names.
template <class Target>
DAMAGE_CAMERA CameraOfTarget(const BaseBattleUnit& actingUnit, Target target) {
  switch (target) {
    case Target::SELF:
      return CameraOfUnit(actingUnit);
    case Target::ENEMY_ONE:
    case Target::PLAYER_ONE:
      if (auto* unit = actingUnit.battle->units.GetBattleUnit(actingUnit.ChosenTargetNo)) return CameraOfUnit(*unit);
      break;
    case Target::ENEMY_ALL:
    case Target::ENEMY_RANDOM:
      return CameraOfSide(!actingUnit.IsPlayerOrFriend());
    case Target::PLAYER_ALL:
    case Target::PLAYER_RANDOM:
      return CameraOfSide(actingUnit.IsPlayerOrFriend());
    case Target::ENEMY_AND_PLAYER_ALL:
      return DAMAGE_CAMERA::ALL;
    default:
      break;
  }
  BATTLE_WARN("{0}対象のダメージカメラは存在しません", NameOf(target));
  return DAMAGE_CAMERA::ENEMY_ALL;
}

}  // namespace

DAMAGE_CAMERA CameraOfUnit(const BaseBattleUnit& unit) { return static_cast<DAMAGE_CAMERA>(unit.PosNo); }

DAMAGE_CAMERA CameraOfSide(bool isPlayerOrFriend) {
  return isPlayerOrFriend ? DAMAGE_CAMERA::PLAYER_ALL : DAMAGE_CAMERA::ENEMY_ALL;
}

DAMAGE_CAMERA CameraOfUnits(const UnitList& units) {
  if (units.IsEmpty()) return DAMAGE_CAMERA::NONE;
  if (units.Count() == 1) return CameraOfUnit(*units[0]);
  bool side = units[0]->IsPlayerOrFriend();
  return UnitsOfSide(units, !side).IsEmpty() ? CameraOfSide(side) : DAMAGE_CAMERA::ALL;
}

DAMAGE_CAMERA GetDamageCamera(const BaseBattleUnit& actingUnit, EnumBattleSkillTarget targetType) {
  return CameraOfTarget(actingUnit, targetType);
}

DAMAGE_CAMERA GetDamageCamera(const BaseBattleUnit& actingUnit, EnumBattleActiveSkillEffectTarget targetType) {
  if (targetType == EnumBattleActiveSkillEffectTarget::SKILL_TARGET)
    return CameraOfTarget(actingUnit, actingUnit.ChosenSkill->Target);
  return CameraOfTarget(actingUnit, targetType);
}

DAMAGE_CAMERA GetDamageCamera(const UnitList& units) {
  DAMAGE_CAMERA camera = CameraOfUnits(units);
  if (camera == DAMAGE_CAMERA::ALL)
    BATTLE_WARN("全体対象のダメージカメラは存在しません");
  else if (camera == DAMAGE_CAMERA::NONE)
    BATTLE_WARN("ターゲットが存在しません");
  else
    return camera;
  return DAMAGE_CAMERA::ENEMY_ALL;
}

}  // namespace velden
