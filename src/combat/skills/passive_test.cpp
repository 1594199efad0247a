#include <gmock/gmock.h>

#include "combat/skills/accessory_effects.h"
#include "combat/skills/accessory_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/skills/passive_queue.h"
#include "combat/skills/potential_skill.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/accessories/accessory_passives.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PassiveTest : public testing::Test {
 protected:
  using enum EnumBattleTiming;
  using Kind = EnumBattleEffectPassiveSkillEffect;
  using Before = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  using Process = PassiveSkillRules;
  static constexpr std::uint32_t Attack = 1;

  // It is off, and nothing keeps it from being switched on or from firing.
  static BattlePassiveSkill& Learn(BaseBattleUnit& unit, EnumBattleTiming timing, const ArenaPassive& numbers) {
    BattlePassiveSkill& skill = Arena::AddPassive(unit, numbers);
    skill.IsActive = false;
    skill.Effects->Timing = timing;
    skill.OnConditionSet.Conditions = {{EnumBattleConditionType::SUCCESS}};
    skill.Effects->AtTimingConditionSet = skill.OnConditionSet;
    return skill;
  }
  static BattlePassiveSkill& LearnBeforeDamage(BaseBattleUnit& unit,
                                               std::vector<BattlePassiveSkillEffectBeforeDamage> effects,
                                               std::uint32_t count = 0) {
    BattlePassiveSkill& skill = Arena::AddPassive(unit, {.count = count});
    skill.Effects->BeforeDamageConditionSet.Conditions = {{EnumBattleConditionBeforeDamageType::SUCCESS}};
    skill.Effects->BeforeDamage.Effects = std::move(effects);
    return skill;
  }
  static BattlePassiveSkillEffect& EffectOf(BattlePassiveSkill& skill) { return skill.Effects->AtTiming.Effects[0]; }
  std::vector<std::string> Perform(const BaseBattleUnit* actingUnit = nullptr) {
    std::vector<std::string> performed;
    queue.ReplaceFromUnits();
    while (auto next = queue.TakeNextOfAll(actingUnit)) {
      next->Run();
      performed.push_back(Format("{0} {1}", next->Owner->UnitNo, next->Fired.PassiveSkill->Id).str());
    }
    return performed;
  }
  std::vector<std::string> Step(EnumBattleTiming timing, const BaseBattleUnit* actingUnit = nullptr) {
    Process::SwitchPassivesOn(arena.units.AllUnitList);
    Process::SwitchPassivesOff(arena.units.AllUnitList);
    Process::FirePassives(arena.units.AllUnitList, timing);
    return Perform(actingUnit);
  }
  void BeginAttack() {
    hero.ChosenSkill = hero.PlainAttack;
    hero.TargetUnitList = {&wolf};
    hero.UnitStatus.SetStatusBit(UNIT_STATUS::ATTACKING);
  }

  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy({.speed = 200});
  PassiveQueue queue{arena.units};
};

TEST_F(PassiveTest, AnImmediateEffectComesAndGoesWithItsSkillAlsoAcrossAResume) {
  BattlePassiveSkill& skill = Learn(hero, IMMEDIATELY, {Kind::PARAM_UP, Attack, 5000});
  skill.OnConditionSet.Conditions = {{EnumBattleConditionType::SELF_LESS_HP, 0, 0, 5000}};
  skill.OffConditionSet.Conditions = {{EnumBattleConditionType::SELF_MORE_THAN_HP, 0, 0, 5000}};
  for (auto [hp, attack] : {std::pair{1000, 100}, {500, 150}, {400, 150}, {501, 100}, {1, 150}}) {
    hero.Hp = hp;
    Step(TURN_START);
    EXPECT_EQ(hero.Attack(), attack) << hp;
  }
  auto record = skill.ToRecord();
  skill.IsActive = false;
  EffectOf(skill).TargetUnitList.Clear();
  skill.Restore(*record, arena.units);
  Process::SwitchOffForNextWave(arena.units.AllUnitList);
  EXPECT_EQ(hero.Attack(), 100);
}

TEST_F(PassiveTest, WhatASkillGaveAnAllyIsTakenBackOnlyOnce) {
  UnitPlayer& ally = arena.AddPlayer();
  EffectOf(Learn(hero, IMMEDIATELY, {Kind::PARAM_UP, Attack, 5000})).Target = EnumBattleSkillTarget::PLAYER_ALL;
  Step(TURN_START);
  EXPECT_EQ(ally.Attack(), 150);
  ally.ResetState(/*isResurrection=*/false);  // it falls, and is raised later
  EXPECT_EQ(ally.Attack(), 100);
  Process::SwitchOffForNextWave(arena.units.AllUnitList);
  EXPECT_EQ(ally.Attack(), 100);
  EXPECT_EQ(hero.Attack(), 100);
}

TEST_F(PassiveTest, AStatusThatStandsGivesWayToATimedOneAndComesBack) {
  BattlePassiveSkill& skill = Learn(hero, IMMEDIATELY, {Kind::AVOID_GRANT, 0, 2000});
  skill.OnConditionSet.Conditions = {{EnumBattleConditionType::SELF_MORE_THAN_HP, 0, 0, 5000}};
  skill.OffConditionSet.Conditions = {{EnumBattleConditionType::SELF_LESS_HP, 0, 0, 5000}};
  auto chanceAt = [&](int hp) {
    hero.Hp = hp;
    Step(TURN_START);
    return hero.SkillStatus.GetActiveRate(SKILL_STATUS::AVOID);
  };
  auto act = [&] {
    hero.BeginAction();
    hero.EndAction();
  };
  auto grantForTwoTurns = [&] { hero.SkillStatus.Grant(SKILL_STATUS::AVOID, false, 5000, 0, 0, 0, 2); };
  EXPECT_EQ(chanceAt(1000), 0.2f);
  grantForTwoTurns();
  EXPECT_EQ(chanceAt(400), 0.5f);
  EXPECT_EQ(chanceAt(1000), 0.5f);
  act();
  EXPECT_EQ(chanceAt(1000), 0.5f);
  act();
  EXPECT_EQ(chanceAt(1000), 0.2f);
  EXPECT_EQ(chanceAt(400), 0);

  grantForTwoTurns();
  act();
  act();
  EXPECT_EQ(chanceAt(400), 0);
}

TEST_F(PassiveTest, WhatTwoSkillsGiveStandsUntilBothAreOff) {
  BattlePassiveSkill& wounded = Learn(hero, IMMEDIATELY, {Kind::WINCE_INVALID});
  wounded.OnConditionSet.Conditions = {{EnumBattleConditionType::SELF_LESS_HP, 0, 0, 5000}};
  wounded.OffConditionSet.Conditions = {{EnumBattleConditionType::SELF_MORE_THAN_HP, 0, 0, 5000}};
  Learn(hero, IMMEDIATELY, {Kind::WINCE_INVALID});
  for (int hp : {400, 1000, 1000}) {
    hero.Hp = hp;
    Step(TURN_START);
  }
  EXPECT_TRUE(hero.SkillStatus.IsActive(SKILL_STATUS::WINCE_INVALID));
  Process::SwitchOffForNextWave(arena.units.AllUnitList);
  EXPECT_FALSE(hero.SkillStatus.IsActive(SKILL_STATUS::WINCE_INVALID));
}

TEST_F(PassiveTest, UsesAreSpentByFiringButThoseOfGutsByServing) {
  BattlePassiveSkill& once = Learn(hero, TURN_START, {Kind::SP_FIXED_RECOVERY, 0, 5, 1});
  BattlePassiveSkill& guts = Learn(hero, IMMEDIATELY, {Kind::GUTS_GRANT, 0, 0, 2});
  EXPECT_THAT(Step(TURN_START), ElementsAre("0 GUTS_GRANT", "0 SP_FIXED_RECOVERY"));
  EXPECT_THAT(Step(TURN_START), IsEmpty());
  EXPECT_TRUE(once.IsOffForGood(/*turn=*/1));
  EXPECT_EQ(guts.UsesLeft, 2u);
  for (int hpLeft : {1, 1, 0}) {
    hero.Hp = 500;
    hero.TakeDamage(2000);
    EXPECT_EQ(hero.Hp, hpLeft);
  }
  EXPECT_EQ(arena.Shown<cue::StatusIcons>().size(), 1u);
}

TEST_F(PassiveTest, ImmediateOnesGoFirstAndFormsLastEachByTheOrderOfTheTurn) {
  UnitPlayer& actor = arena.AddPlayer({.speed = 1});
  Learn(wolf, IMMEDIATELY, {Kind::METAMORPHOSE});
  for (BaseBattleUnit* unit : arena.units.AllUnitList) {
    Learn(*unit, TURN_START, {Kind::SP_MAX_UP});
    Learn(*unit, IMMEDIATELY, {Kind::IGNORE_RANK});
  }
  arena.units.OrderActions();
  EXPECT_THAT(Step(TURN_START, &actor), ElementsAre("1 IGNORE_RANK", "3 IGNORE_RANK", "0 IGNORE_RANK", "1 SP_MAX_UP",
                                                    "3 SP_MAX_UP", "0 SP_MAX_UP", "3 METAMORPHOSE"));
}

TEST_F(PassiveTest, AFormWaitsUntilItsUnitCanAct) {
  Learn(wolf, IMMEDIATELY, {Kind::METAMORPHOSE});
  wolf.AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  EXPECT_THAT(Step(TURN_START), IsEmpty());
  wolf.AnomalyState.Remove();
  Step(TURN_START);
  EXPECT_TRUE(wolf.FormChange);
}

TEST_F(PassiveTest, AGuardedTargetKeepsItsRankAndIsToldWhy) {
  UnitEnemy& guarded = arena.AddEnemy();
  guarded.SkillStatus.Grant(SKILL_STATUS::RANK_DOWN_INVALID, false, 0, 0, 0, 0, 0);
  EffectOf(Learn(hero, WAVE_START, {Kind::RANK_DOWN, Attack, 1})).Target = EnumBattleSkillTarget::ENEMY_ALL;
  Step(WAVE_START);
  EXPECT_EQ(wolf.GetParamRank(EnumParameterType::ATTACK), -1);
  EXPECT_EQ(wolf.PassiveRankChanges.size(), 1u);
  EXPECT_EQ(guarded.GetParamRank(EnumParameterType::ATTACK), 0);
  ASSERT_EQ(guarded.BlockedPassives.size(), 1u);
  EXPECT_EQ(guarded.BlockedPassives[0].Type, BlockedPassive::REASON::RANK_DOWN_GUARD);
}

TEST_F(PassiveTest, AfterADamageEachSideFiresItsOwnKinds) {
  for (BaseBattleUnit* unit : arena.units.AllUnitList) {
    Learn(*unit, AFTER_DAMAGE, {Kind::COUNTER_ATTACK});
    Learn(*unit, AFTER_DAMAGE, {Kind::MULTI_ACTION, 0, 2});
  }
  Process::SwitchPassivesOn(arena.units.AllUnitList);
  BeginAttack();
  arena.Hit(hero, wolf);
  Process::FireAfterDamage(hero);
  EXPECT_THAT(Perform(), ElementsAre("0 MULTI_ACTION", "3 COUNTER_ATTACK"));
  EXPECT_TRUE(wolf.CanCounter());
}

TEST_F(PassiveTest, BeforeADamageRatesActOnEachTargetAndRanksOnceInAnAction) {
  using enum COMBAT_RATE;
  BattlePassiveSkill& skill = LearnBeforeDamage(hero, {{.Kind = Before::DAMAGE_UP, .Value = 2500},
                                                       {.Kind = Before::DAMAGE_DOWN, .Value = 2500},
                                                       {"rank", Before::RANK_UP, Attack, 1, "3"}});
  LearnBeforeDamage(wolf, {{.Kind = Before::DAMAGE_DOWN, .Value = 5000}}, /*count=*/1);
  BeginAttack();
  auto strike = [&] {
    Process::FireBeforeDamage(hero, wolf, /*isTargetOnly=*/false, /*isSlip=*/false);
    Perform(&hero);
  };
  strike();
  strike();
  EXPECT_EQ(hero.CombatRates.GetRate(DAMAGE_DEALT), 0.5f);
  EXPECT_EQ(hero.CombatRates.GetRate(DAMAGE_CUT), 0);
  EXPECT_EQ(wolf.CombatRates.GetRate(DAMAGE_CUT), 0.5f);
  ASSERT_EQ(hero.PassiveRankChanges.size(), 1u);
  EXPECT_EQ(hero.PassiveRankChanges[0].Turn, 3u);

  skill.ForgetFirings();
  hero.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);
  strike();
  EXPECT_EQ(hero.PassiveRankChanges.size(), 1u);
  EXPECT_EQ(hero.BlockedPassives.size(), 1u);
}

TEST_F(PassiveTest, SlipDamageAndSkillsWithoutMotionSetLittleOff) {
  LearnBeforeDamage(hero, {{.Kind = Before::DAMAGE_UP}});
  LearnBeforeDamage(wolf, {{.Kind = Before::DEF_SP_FIXED_RECOVERY}});
  BeginAttack();
  Process::FireBeforeDamage(hero, wolf, /*isTargetOnly=*/true, /*isSlip=*/true);
  hero.ChosenSkill = &Arena::AddSkill(hero, {.type = EnumBattleSkillType::NO_MOTION});
  Process::FireBeforeDamage(hero, wolf, /*isTargetOnly=*/false, /*isSlip=*/false);
  EXPECT_THAT(Perform(), IsEmpty());
}

TEST_F(PassiveTest, AccessoriesAndPotentialOutlastADeath) {
  using enum EnumAccessoryBattleEffectPassiveSkill;
  hero.AccessorySkill = New<BattleAccessorySkill>(List<Ref<MasterAccessoryPassiveSkillRecord>>::Empty());
  for (BattleAccessoryEffect effect : {BattleAccessoryEffect{0, 1250, DAMAGE_UP},
                                       {0, 1250, DAMAGE_UP},
                                       {Attack, 30, PARAM_ADD},
                                       {0, 5, SP_MAX_UP},
                                       {0, 5, SP_INIT_UP}})
    hero.AccessorySkill->AddEffect(effect);
  EXPECT_EQ(hero.AccessorySkill->Effects.size(), 4u);
  hero.PotentialSkill = New<BattlePotentialSkill>(BattlePotentialSkill{{{1, 7}, {2, 10}, {3, 20}}});
  arena.AddPlayer();  // it has neither
  AccessoryEffects::ApplyToAll(arena.units);
  PotentialEffects::ApplyToAll(arena.units);
  hero.ResetState(/*isResurrection=*/false);
  EXPECT_EQ(hero.CombatRates.GetRate(COMBAT_RATE::DAMAGE_DEALT), 0.25f);
  EXPECT_EQ(hero.Attack(), 130);
  EXPECT_EQ(hero.MaxSp(), 125);
  EXPECT_EQ(hero.SkillParams.ValueOf(SKILL_PARAM::SP_INIT_UP), 15);
}

TEST_F(PassiveTest, TheMemoryStoneServesOneActionWhenItIsFullAndAskedFor) {
  BattleMemoryStone& stone = arena.battle.memoryStone;
  stone.Setup();
  const BattleActiveSkillBase& skill = Arena::AddSkill(hero, {.sp = 120});
  stone.IsArmed = true;
  for (int charge : {130, 260, 300}) {
    stone.UseIfArmed();
    stone.Charge(skill, hero);
    EXPECT_EQ(stone.ChargePoints, charge);
  }
  stone.UseIfArmed();
  EXPECT_EQ(stone.DamageFactor, 1.5f);
  stone.EndBonus();
  stone.EndBonus();
  EXPECT_EQ(stone.DamageFactor, 1);
  stone.Charge(skill, hero);
  EXPECT_EQ(stone.ChargePoints, 0);
}

}  // namespace
}  // namespace velden
