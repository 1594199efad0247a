// Turns one use of a skill against one unit into numbers: hit, critical hit, damage or heal. It changes no HP.
#pragma once
#include <string>

#include "combat/skills/damage_sides.h"
#include "combat/units/results.h"
#include "engine/objects/task.h"

namespace velden {

struct Battle;
struct BattleLimitSettingAsset;
enum class EnumBattleActiveSkillEffectTarget : std::int32_t;

// The coefficients of the formulas. MasterConfig has them in hundredths.
struct DamageCoefs {
  float _weakerPartyDamageFactor = 0.9f;    // for the party's damage while it is below the recommended power
  float _strongerEnemyDamageFactor = 1.1f;  // for all other damage meanwhile
  float _attackCoef = 1, _powerCoef = 1, _allCoef = 1, _defenseCoef = 1, _maxPowerCoef = 1;
  float _randomMin = 0.9f, _randomMax = 1;
  float _healerIntelligenceCoef = 1, _healedIntelligenceCoef = 1, _minHealCoef = 1;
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

  // Calculates one hit of the attacker's chosen skill, and records on the target its result and that of the skill's
  // effects. With SKILL_TARGET, all effects go to those whom the skill hits; with SET_TARGET, only those that aim at
  // them. Other effects aren't drawn here.
  void CalcHit(BaseBattleUnit& attacker, const PlannedHit& hit, EnumBattleActiveSkillEffectTarget effectTarget) const;

  HIT_RESULT DrawHitResult(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;
  bool DrawCritical(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;
  CalcResult CalcDamage(const AttackSide& attacker, const DefenseSide& defender, bool isCritical,
                        bool isMemoryStone = false) const;
  CalcResult CalcExtraDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit,
                             const ExtraAttack& attack) const;  // always hits, never critically

  // The heal of a skill, and the heal of an effect.
  CalcResult CalcHealHp(std::uint32_t power, const AttackSide& healer, const DefenseSide& healed,
                        bool isFixedValue) const;
  int CalcHealHp(std::uint32_t power, const BaseBattleUnit& healer, const BaseBattleUnit& healed,
                 bool isFixedValue) const;

  // For the missions.
  void CountDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, std::uint32_t damage) const;

 private:
  struct HealSide {
    float intelligence;
    float intelligenceBeforeRank;  // and before the event's rate
  };
  float LimitedHeal(float power, HealSide healer, HealSide healed, bool isFixedValue, std::string& log) const;
  void CalcSkillDamage(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, ReceivedHit& result) const;
  void CalcSkillHeal(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit, ReceivedHit& result) const;
  void TraceExceededLimits(const BaseBattleUnit& attacker, const BaseBattleUnit& targetUnit) const;

  Battle& _battle;
  Ref<BattleLimitSettingAsset> _battleLimitSettingAsset;
  Ref<Life> _life = New<Life>();
};

}  // namespace velden
