#include <gtest/gtest.h>

#include "combat/core/trace.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/tuning_assets.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "engine/testing/stage.h"
#include "master/system/constants.h"
#include "master/testing/fill_table.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

struct Damage : testing::Test {
  using enum COMBAT_RATE;
  using PassiveKind = BaseBattleUnit::PassiveKind;

  static void Grant(BaseBattleUnit& unit, SKILL_STATUS status, int amount = 0) {
    unit.SkillStatus.Grant(status, false, amount, 0, 0, 0, 0);
  }
  int PlainDamage(BaseBattleUnit& attacker, BaseBattleUnit& target, BattleActiveSkillBase* skill = nullptr) {
    arena.DictateDraws({0.5f, 0.99f, 1});
    return arena.Hit(attacker, target, skill).damage;
  }

  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();  // deals 100 to the wolf, and the wolf 100 to it
  UnitEnemy& wolf = arena.AddEnemy();
};

// The expected number comes from a separate calculation in single precision.
TEST_F(Damage, EveryFactorTakesItsPlace) {
  using enum EnumAttribute;
  arena.calc.SetCoefs(
      {._powerCoef = 100, ._allCoef = 1.5f, ._maxPowerCoef = 40, ._criticalCoef = 1, ._maxDamageValueCoef = 5});
  arena.battle.memoryStone.DamageFactor = 1.5f;
  arena.battle.hasRecommendedPower = false;

  UnitPlayer& attacker = arena.AddPlayer({.attack = 987654});
  attacker.AddBaseParamRateAmount(EnumParameterType::ATTACK, 1500);
  attacker.EventBonus.ParameterUpRate = 1.2f;
  attacker.EventBonus.DamageUpRate = 1.15f;
  attacker.RaiseParamRank(EnumParameterType::ATTACK, 1, 1);
  attacker.RaiseAttributeAttackRank(FIRE, 1, 1);
  attacker.CombatRates.AddRate(DAMAGE_DEALT, 1300);
  attacker.CombatRates.AddRate(CRITICAL_DAMAGE_DEALT, 1700);
  attacker.CombatRates.AddAccessoryAttributeDamageUp(FIRE, 800);
  attacker.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::POWER_CHARGE, {.param1 = 3300});
  attacker.AnomalyState.Begin(EnumBattleAnomaly::BURN);
  Grant(attacker, SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_POISON_GRANT, 700);

  UnitEnemy& target = arena.AddEnemy({.defense = 4234567});
  target.AnomalyState.Begin(EnumBattleAnomaly::POISON);
  target.LowerParamRank(EnumParameterType::DEFENSE, 1, 1);
  target.RaiseResistanceRank(FIRE, 1, 1);
  target.AttributeResistance.SubtractSkillAmount(FIRE, 30);
  target.CombatRates.AddRate(DAMAGE_CUT, 400);
  target.CombatRates.AddRate(CRITICAL_DAMAGE_TAKEN, 600);
  target.CombatRates.AddAccessoryAttributeDamageDown(FIRE, 250);
  Grant(target, SKILL_STATUS::DAMAGE_DOWN, 1100);
  Grant(target, SKILL_STATUS::LONG_DAMAGE_DOWN, 300);
  Grant(target, SKILL_STATUS::SHORT_DAMAGE_DOWN, 9000);
  Grant(target, SKILL_STATUS::FIRE_DAMAGE_CUT, 900);

  auto& skill = Arena::AddSkill(attacker, {.attribute = FIRE, .range = EnumBattleSkillRange::LONG, .power = 300});
  skill.AddedPower = 37;
  arena.DictateDraws({0.5f, 0.5f, 0.937f});
  ReceivedHit hit = arena.Hit(attacker, target, &skill);
  EXPECT_EQ(hit.damage, 5925980);
  EXPECT_TRUE(hit.isHit() && hit.isCritical() && hit.isWeak() && hit.isRaisedByEvent());
  EXPECT_EQ(target.Hp, 1000);
  EXPECT_EQ(arena.missions.MostDamageDealt, 5925980u);
  EXPECT_EQ(arena.missions.DamageTaken[target.UnitNo], 5925980u);
  EXPECT_EQ(arena.missions.MostDamageTaken, 0u);
}

TEST_F(Damage, IsCappedLimitedAndRoundedUp) {
  EXPECT_EQ(PlainDamage(hero, arena.AddEnemy({.defense = 998})), 11);  // 10.01
  UnitEnemy& soft = arena.AddEnemy({.defense = 1});
  soft.CombatRates.AddRate(DAMAGE_CUT, 5000);
  EXPECT_EQ(PlainDamage(hero, soft), 250);  // half of the cap, not of 5000

  hero.CombatRates.AddRate(DAMAGE_DEALT, 90000);
  EXPECT_EQ(PlainDamage(hero, wolf), 500);
  hero.CombatRates.SubtractRate(DAMAGE_DEALT, 190000);
  EXPECT_EQ(PlainDamage(hero, wolf), 10);
  arena.calc.SetCoefs({._powerCoef = 100, ._maxDamageValueCoef = 0.25f, ._minDamageValueCoef = 0.5f});
  EXPECT_EQ(PlainDamage(wolf, hero), 50);  // the lower limit beats the upper
}

TEST_F(Damage, PowerBelowZeroDoesNothing) {
  hero.PlainAttack->AddedPower = -101;
  EXPECT_EQ(PlainDamage(hero, wolf), 0);
}

TEST_F(Damage, DrawsDependOnTheStatusesInForce) {
  auto resultOf = [&](std::initializer_list<float> draws) {
    arena.DictateDraws(draws);
    return arena.Hit(hero, wolf).hitResult;
  };
  constexpr HIT_RESULT Critical = HIT_RESULT::HIT | HIT_RESULT::CRITICAL;
  EXPECT_EQ(resultOf({1, 0, 1}), HIT_RESULT::HIT);  // a sure hit draws all the same
  wolf.AnomalyState.Begin(EnumBattleAnomaly::SOAKING);
  EXPECT_EQ(resultOf({1, 0.25f, 1}), HIT_RESULT::HIT);
  EXPECT_EQ(resultOf({1, 0.24f, 1}), Critical);

  hero.AnomalyState.Begin(EnumBattleAnomaly::FLASH);
  hero.RaiseParamRank(EnumParameterType::HIT, 1, 1);
  hero.CombatRates.AddTempRate(HIT_CHANCE, 2500);
  EXPECT_EQ(resultOf({0.75f}), HIT_RESULT::MISS);  // (1.25 + 0.25) × 0.5
  Grant(wolf, SKILL_STATUS::AVOID, 3000);
  EXPECT_EQ(resultOf({0.29f}), HIT_RESULT::AVOID);
  EXPECT_EQ(resultOf({0.3f, 0.74f, 1, 1}), HIT_RESULT::HIT);

  Grant(hero, SKILL_STATUS::ALWAYS_HIT);
  wolf.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::NOT_CRITICAL);
  EXPECT_EQ(resultOf({1}), HIT_RESULT::HIT);
}

TEST_F(Damage, AMetalBodyTakesOneButFromCriticalHits) {
  wolf.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::METAL_BODY);
  Arena::AddPassive(wolf, {.kind = PassiveKind::DAMAGE_ONE_BUT_CRITICAL});
  auto& skill = Arena::AddSkill(hero, {.criticalRate = 50});
  arena.DictateDraws({0, 0.5f, 0, 0.49f, 1});
  EXPECT_EQ(arena.Hit(hero, wolf, &skill).damage, 1);
  EXPECT_EQ(arena.Hit(hero, wolf, &skill).damage, 150);
  EXPECT_EQ(arena.calc.CalcExtraDamage(hero, wolf, {.power = 500}).totalValue, 1);
  EXPECT_EQ(arena.Shown<cue::PassivePop>().size(), 2u);
}

TEST_F(Damage, OnlyARaisedRankIsIgnored) {
  Arena::AddPassive(wolf, {.kind = PassiveKind::IGNORE_RANK});
  hero.LowerParamRank(EnumParameterType::ATTACK, 2, 1);
  EXPECT_EQ(PlainDamage(hero, wolf), 25);
  EXPECT_TRUE(arena.cues.empty());
  hero.RaiseParamRank(EnumParameterType::ATTACK, 4, 1);
  EXPECT_EQ(PlainDamage(hero, wolf), 100);
  EXPECT_EQ(arena.Shown<cue::PassivePop>().size(), 1u);
}

TEST_F(Damage, SlipDamageMeetsIntelligenceAndIsNobodysOwn) {
  UnitEnemy& target = arena.AddEnemy({.defense = 1, .intelligence = 199});
  hero.RaiseParamRank(EnumParameterType::ATTACK, 2, 1);
  hero.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::POWER_CHARGE, {.param1 = 5000});
  hero.CombatRates.AddRate(DAMAGE_DEALT, 2500);
  arena.battle.hasRecommendedPower = false;
  arena.DictateDraws({1});
  auto slip = arena.calc.CalcExtraDamage(hero, target, {.power = 50, .isSlipDamage = true, .strength = 200});
  EXPECT_EQ(slip.totalValue, 138);  // 100 × 1.25 × 1.1
}

TEST_F(Damage, AMissRecordsTheEffectsThatFollowTheHit) {
  using enum EnumBattleActiveSkillEffectTarget;
  auto& skill = Arena::AddSkill(hero, {.hitRate = 0});
  skill.Effects = std::make_unique<SkillSideEffects>();
  auto& effects = skill.Effects->AfterDamage.Effects;
  effects.resize(2);
  effects[1].Target = SKILL_TARGET;
  hero.ChosenSkill = &skill;
  auto& results = wolf.EffectResults;
  arena.calc.CalcHit(hero, {.UnitNo = wolf.UnitNo}, NONE);
  arena.calc.CalcHit(hero, {.UnitNo = wolf.UnitNo}, SET_TARGET);
  ASSERT_EQ(results.size(), 1u);
  EXPECT_EQ(results[0].Effect, &effects[1]);
  EXPECT_EQ(results[0].Outcome, EFFECT_OUTCOME::MISS);
  arena.calc.CalcHit(hero, {.UnitNo = wolf.UnitNo}, SKILL_TARGET);
  EXPECT_EQ(results.size(), 3u);
}

TEST_F(Damage, HealsDrawNothingAndAreNeverNegative) {
  UnitPlayer& ally = arena.AddPlayer({.intelligence = 61});
  auto& heal = Arena::AddSkill(hero, {.type = EnumBattleSkillType::HEAL, .power = 200});
  arena.DictateDraws({});
  ally.RaiseParamRank(EnumParameterType::INTELLIGENCE, 1, 1);
  hero.CombatRates.AddRate(HEAL_GIVEN, 2500);
  ally.CombatRates.AddRate(HEAL_RECEIVED, 2500);
  Arena::AddPassive(ally, {.kind = PassiveKind::HP_RECOVERED_UP});
  ReceivedHit healed = arena.Hit(hero, ally, &heal);
  EXPECT_EQ(healed.recover, 529);  // (100 + 76.25) × 2 × 1.5
  EXPECT_TRUE(healed.showsPopOfHealed);
  EXPECT_EQ(arena.missions.HealsReceived[ally.UnitNo], 529u);
  EXPECT_EQ(arena.calc.CalcHealHp(200, hero, ally, false), 528);  // an effect takes the whole number, 76

  ally.CombatRates.SubtractRate(HEAL_RECEIVED, 30000);
  EXPECT_EQ(arena.Hit(hero, ally, &heal).recover, 0);
  EXPECT_EQ(arena.calc.CalcHealHp(200, hero, ally, false), 0);
  hero.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  EXPECT_TRUE(arena.Hit(hero, hero, &heal).isGuard());
}

TEST_F(Damage, TheMaximumOfAHealBeatsItsMinimum) {
  UnitPlayer &dull = arena.AddPlayer({.intelligence = 15}), &plain = arena.AddPlayer({.intelligence = 30});
  EXPECT_EQ(arena.calc.CalcHealHp(500, plain, plain, false), 500);  // 300, and at least its power
  EXPECT_EQ(arena.calc.CalcHealHp(500, dull, dull, true), 300);
}

TEST_F(Damage, CoefficientsComeFromTheConfigurationAndATutorialHasNoCriticalHits) {
  FillTable<MasterConfig>("ConstName:EnumConfig | Value\nCRITICAL_COEF | 50\nALL_COEF | 400");
  arena.calc.LoadCoefs();
  arena.DictateDraws({0, 0.49f, 1});
  EXPECT_EQ(arena.Hit(hero, wolf).damage, 38);  // 100 / 4 × 1.5
  arena.battle.isTutorial = true;
  arena.calc.LoadCoefs();
  arena.DictateDraws({0});
  EXPECT_FALSE(arena.calc.DrawCritical(hero, wolf));
}

TEST(TuningAssets, LoadFromTheContentAndOnlyWarn) {
  Stage stage;
  Arena arena;
  auto coefs = ResourceLoading::LoadNow<BattlePowerCoefAsset>(BattlePowerCoefAsset::Path);
  const auto& last = coefs->_bandsByKind.at(0).back();
  EXPECT_EQ(coefs->PowerCoefFor(0, last.maxSp), last.powerCoef);
  EXPECT_EQ(coefs->PowerCoefFor(0, last.maxSp + 1), 1);
  EXPECT_EQ(coefs->PowerCoefFor(-1, 10), 1);

  stage.canvas->Add<Component>()->StartTask(arena.calc.LoadLimitSettingAsset());
  stage.Wait(0.5);
  UnitPlayer& hero = arena.AddPlayer();
  hero.CombatRates.AddRate(COMBAT_RATE::DAMAGE_DEALT, 30000);
  bool wasTraced = std::exchange(isBattleTraced, true);
  arena.DictateDraws({0, 1, 1});
  EXPECT_EQ(arena.Hit(hero, arena.AddEnemy()).damage, 400);
  isBattleTraced = wasTraced;
  ASSERT_EQ(arena.complaints.size(), 1u);
  EXPECT_TRUE(arena.complaints[0].starts_with("企画想定値の上限チェック\n【ダメージアップ】"));
}

}  // namespace
}  // namespace velden
