// Owns the units of a battle, and knows whom their skills may reach.
#pragma once
#include "battle/units/unit_enemy.h"
#include "battle/units/unit_player.h"

namespace velden {

struct BattleActiveSkillEffect;

class BattleUnitController {
 public:
  static constexpr int MAX_PARTY_UNIT_NUM = 3;

  FixedList<UnitPlayer*, MAX_PARTY_UNIT_NUM> PlayerList, FriendList;
  FixedList<UnitEnemy*, MAX_PARTY_UNIT_NUM> EnemyList;
  UnitList PlayerAndEnemyList, PlayerAndFriendList;
  UnitList AllUnitList;  // players, enemies, friends

  // By its PartyType and UnitNo. CreateBattleUnitList then enters it in the unions.
  UnitPlayer& AddUnit(std::unique_ptr<UnitPlayer> unit);
  UnitEnemy& AddUnit(std::unique_ptr<UnitEnemy> unit);
  void CreateBattleUnitList();
  BaseBattleUnit* GetBattleUnit(int unitNo) const {
    return unitNo >= 0 && unitNo < UnitNoCount ? _units[unitNo].get() : nullptr;
  }

  void UpdateLastDeadUnit(BaseBattleUnit& unit) { DeadUnitList.push_back(&unit); }
  static BattleUnitResurrectionResultInfo::TYPE GetEnableResurrectionType(const BaseBattleUnit& unit);

  // Targets
  UnitList GetCanTargetUnitList(BaseBattleUnit& unit) const;  // for its SelectActiveSkill
  void ExistPassiveCoverUnitAndExecute(BaseBattleUnit& targetUnit, BaseBattleUnit& actionUnit);
  BaseBattleUnit* GetTargetUnitFromActiveSkill(const UnitList& unitList, const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* GetTargetUnitFromActiveSkillTypeDamage(const UnitList& unitList,
                                                         const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* GetTargetUnitFromActiveSkillTypeHpHeal(const UnitList& unitList,
                                                         const BattleActiveSkillBase& skill) const;
  BaseBattleUnit* GetTargetUnitFromActiveSkillTypeResurrection(const UnitList& unitList,
                                                               const BattleActiveSkillBase& skill) const;

  // Record on the target what comes of an effect. `hit` has the attack's number and its covers.
  void CheckActiveSkillEffectGrantUnit(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                                       const BattleActiveSkillEffect& activeEffect, const BattleTargetUnitInfo& hit);
  void CheckActiveSkillEffectPackageGrantUnit(BaseBattleUnit& attackUnit, BaseBattleUnit& targetUnit,
                                              const BattleActiveSkillEffectPackage& package,
                                              const BattleConditionSet& conditionSet, const BattleTargetUnitInfo& hit);

 private:
  std::array<std::unique_ptr<BaseBattleUnit>, UnitNoCount> _units;  // by UnitNo
  std::vector<BaseBattleUnit*> DeadUnitList;                        // oldest first
};

}  // namespace velden
