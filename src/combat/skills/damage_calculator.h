// Turns one use of a skill against one unit into numbers: hit, critical hit, damage or heal. It changes no HP.
#pragma once
#include <string>

#include "combat/skills/damage_sides.h"
#include "combat/units/results.h"
#include "engine/objects/task.h"

namespace velden {

struct Battle;
struct BattleLimitSettingAsset;

// Named as in MasterConfig, which has them in hundredths.
struct DamageCoefs {
  float _combatPowerDamageBonus = 0.9f;   // while the party is the weaker: on its own damage
  float _combatPowerDamagedBonus = 1.1f;  // and on all other
  float _atkCoef = 1, _powCoef = 1, _allCoef = 1, _defCoef = 1, _powMaxCoef = 1;
  float _randMin = 0.9f, _randMax = 1;
  float _selfIntCoef = 1, _healIntCoef = 1, _minHealCoef = 1;
  float _criticalCoef = 0.02f;
  float _maxDamageValueCoef = 1, _minDamageValueCoef = 0.1f, _maxHealValueCoef = 1;
};

class DamageCalculator : private DamageCoefs {
 public:
  explicit DamageCalculator(Battle& battle) : _battle(battle) {}
  DamageCalculator(const DamageCalculator&) = delete;
  ~DamageCalculator() { _life->over = true; }

  struct CalcResult {
    int totalValue = 0;
    std::string log;  // step by step, while the battle is traced
  };

  void LoadCoefs();  // from MasterConfig
  void SetCoefs(const DamageCoefs& coefs) { static_cast<DamageCoefs&>(*this) = coefs; }
  Task LoadLimitSettingAsset();
  const Ref<Life>& life() const { return _life; }

  // One hit of the attacker's selected skill: leaves its record, and those of the skill's effects, on the target.
  // The two flags tell whether the effect's target is SKILL_TARGET or SET_TARGET.
  void CalcHit(BaseBattleUnit& attacker, const HitTarget& hit, bool isWholeEffect, bool isPerEffect) const;

  // These draw.
  // Formerly HitJudg.
  HIT_RESULT DrawHitResult(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;
  // Formerly CriticalJudg.
  bool DrawCritical(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;
  CalcResult CalcDamage(const AttackSide& attacker, const DefenseSide& defender, bool isCritical,
                        bool isMemoryStone = false) const;
  CalcResult CalcExtraDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                             const ExtraAttack& attack) const;  // always hits, never critically

  // Of a skill, and of an effect.
  CalcResult CalcHealHp(std::uint32_t power, const AttackSide& attacker, const DefenseSide& targetUnit,
                        bool isFixedValue) const;
  int CalcHealHp(std::uint32_t power, const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                 bool isFixedValue) const;

  void CountDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, std::uint32_t damage) const;

 private:
  struct HealSide {
    float intelligence;      // with its rank and the event's rate
    float unitIntelligence;  // without
  };
  float LimitedHeal(float power, HealSide healer, HealSide healed, bool isFixedValue, std::string& log) const;
  void CalcSkillDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, ReceivedHit& result) const;
  void CalcSkillHeal(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, ReceivedHit& result) const;
  void CheckLimits(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;

  Battle& _battle;
  Ref<BattleLimitSettingAsset> _battleLimitSettingAsset;
  Ref<Life> _life = New<Life>();
};

}  // namespace velden
