#include "battle/units/battle_unit_controller.h"

namespace velden {

UnitPlayer& BattleUnitController::AddUnit(std::unique_ptr<UnitPlayer> unit) {
  UnitPlayer& added = *unit;
  (added.IsPlayer() ? PlayerList : FriendList).Add(&added);
  _units.at(added.UnitNo) = std::move(unit);
  return added;
}

UnitEnemy& BattleUnitController::AddUnit(std::unique_ptr<UnitEnemy> unit) {
  UnitEnemy& added = *unit;
  EnemyList.Add(&added);
  _units.at(added.UnitNo) = std::move(unit);
  return added;
}

void BattleUnitController::CreateBattleUnitList() {
  PlayerAndEnemyList = PlayerList;
  PlayerAndEnemyList.AddRange(EnemyList);
  PlayerAndFriendList = PlayerList;
  PlayerAndFriendList.AddRange(FriendList);
  AllUnitList = PlayerAndEnemyList;
  AllUnitList.AddRange(FriendList);
}

// TODO: look at the unit's passives and pending results for a way to come back.
BattleUnitResurrectionResultInfo::TYPE BattleUnitController::GetEnableResurrectionType(const BaseBattleUnit&) {
  return BattleUnitResurrectionResultInfo::TYPE::NONE;
}

// TODO: the units that the selected skill may be aimed at.
UnitList BattleUnitController::GetCanTargetUnitList(BaseBattleUnit&) const { return {}; }

// TODO: let the target's side cover it by a passive.
void BattleUnitController::ExistPassiveCoverUnitAndExecute(BaseBattleUnit&, BaseBattleUnit&) {}

// TODO: the four automatic choices of a target.
BaseBattleUnit* BattleUnitController::GetTargetUnitFromActiveSkill(const UnitList&,
                                                                   const BattleActiveSkillBase&) const {
  return nullptr;
}
BaseBattleUnit* BattleUnitController::GetTargetUnitFromActiveSkillTypeDamage(const UnitList&,
                                                                             const BattleActiveSkillBase&) const {
  return nullptr;
}
BaseBattleUnit* BattleUnitController::GetTargetUnitFromActiveSkillTypeHpHeal(const UnitList&,
                                                                             const BattleActiveSkillBase&) const {
  return nullptr;
}
BaseBattleUnit* BattleUnitController::GetTargetUnitFromActiveSkillTypeResurrection(const UnitList&,
                                                                                   const BattleActiveSkillBase&) const {
  return nullptr;
}

// TODO: judge the packages and record their outcomes on the target.
void BattleUnitController::CheckActiveSkillEffectGrantUnit(BaseBattleUnit&, BaseBattleUnit&,
                                                           const BattleActiveSkillEffect&,
                                                           const BattleTargetUnitInfo&) {}
void BattleUnitController::CheckActiveSkillEffectPackageGrantUnit(BaseBattleUnit&, BaseBattleUnit&,
                                                                  const BattleActiveSkillEffectPackage&,
                                                                  const BattleConditionSet&,
                                                                  const BattleTargetUnitInfo&) {}

}  // namespace velden
