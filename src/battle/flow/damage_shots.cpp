#include "battle/flow/damage_shots.h"

#include "battle/flow/action_steps.h"
#include "combat/battle.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "master/battle/active_effects.h"

namespace velden {
namespace {

// Both kinds of target name these alike.
template <class Target>
DAMAGE_CAM_NO CameraOfTarget(const BaseBattleUnit& actingUnit, Target target) {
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
      return DAMAGE_CAM_NO::ALL;
    default:
      break;
  }
  BATTLE_WARN("{0}対象のダメージカメラは存在しません", NameOf(target));
  return DAMAGE_CAM_NO::ENEMY_ALL;
}

}  // namespace

DAMAGE_CAM_NO CameraOfUnit(const BaseBattleUnit& unit) { return static_cast<DAMAGE_CAM_NO>(unit.PosNo); }

DAMAGE_CAM_NO CameraOfSide(bool isPlayerOrFriend) {
  return isPlayerOrFriend ? DAMAGE_CAM_NO::PLAYER_ALL : DAMAGE_CAM_NO::ENEMY_ALL;
}

DAMAGE_CAM_NO CameraOfUnits(const UnitList& units) {
  if (units.IsEmpty()) return DAMAGE_CAM_NO::NONE;
  if (units.Count() == 1) return CameraOfUnit(*units[0]);
  bool side = units[0]->IsPlayerOrFriend();
  return UnitsOfSide(units, !side).IsEmpty() ? CameraOfSide(side) : DAMAGE_CAM_NO::ALL;
}

DAMAGE_CAM_NO GetDamageCameraNumber(const BaseBattleUnit& actingUnit, EnumBattleSkillTarget targetType) {
  return CameraOfTarget(actingUnit, targetType);
}

DAMAGE_CAM_NO GetDamageCameraNumber(const BaseBattleUnit& actingUnit, EnumBattleActiveSkillEffectTarget targetType) {
  if (targetType == EnumBattleActiveSkillEffectTarget::SKILL_TARGET)
    return CameraOfTarget(actingUnit, actingUnit.ChosenSkill->Target);
  return CameraOfTarget(actingUnit, targetType);
}

DAMAGE_CAM_NO GetDamageCameraNumber(const UnitList& units) {
  DAMAGE_CAM_NO camera = CameraOfUnits(units);
  if (camera == DAMAGE_CAM_NO::ALL)
    BATTLE_WARN("全体対象のダメージカメラは存在しません");
  else if (camera == DAMAGE_CAM_NO::NONE)
    BATTLE_WARN("ターゲットが存在しません");
  else
    return camera;
  return DAMAGE_CAM_NO::ENEMY_ALL;
}

}  // namespace velden
