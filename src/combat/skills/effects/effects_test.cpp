#include <gmock/gmock.h>

#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/tuning_assets.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/enums/quests.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class EffectsTest : public testing::Test, protected SkillEffects {
 protected:
  using Change = HpSpChange;

  static std::vector<int> Amounts(const Unit& unit) {
    std::vector<int> amounts;
    for (const Change& change : unit.HpSpChanges) amounts.push_back(change.Value);
    return amounts;
  }
  static void Strike(Unit& attacker, Unit& target, int damage = 10) {
    attacker.UnitStatus.SetStatusBit(UNIT_STATUS::ATTACKING);
    if (!attacker.TargetUnitList.Contains(&target)) attacker.TargetUnitList.Add(&target);
    target.ReceivedHits.push_back({.attackerNo = attacker.UnitNo,
                                   .damage = damage,
                                   .skillTypeMain = EnumBattleSkillType::DAMAGE,
                                   .hitResult = HIT_RESULT::HIT});
  }
  UnitEnemy& AddRock(UnitEnemy::RockKind kind) {
    UnitEnemy& rock = arena.AddEnemy();
    rock.SetRockKind(String(UnitEnemy::SpeciesOfRock(kind)));
    return rock;
  }
  std::uint32_t Counted(EnumQuestActionType type) const { return arena.missions.ActionsByType[SlotOf(type)]; }

  Arena arena;
  UnitPlayer& hero = arena.AddPlayer({.hp = 999});
  UnitPlayer& ally = arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
};

TEST_F(EffectsTest, ARemovalTakesBackItsOwnGrantAndNoOther) {
  using Undo = void (*)(int, Unit&);
  const std::pair<Undo, Undo> pairs[] = {{RaiseHealReceived, UndoRaiseHealReceived},
                                         {RaiseHealGiven, UndoRaiseHealGiven},
                                         {ExtendEveryRankUp, UndoExtendEveryRankUp},
                                         {RaiseAllAnomalyGuards, UndoRaiseAllAnomalyGuards},
                                         {RaiseAllAnomalyChances, UndoRaiseAllAnomalyChances}};
  auto expectUndone = [&](auto grant, auto remove, auto... type) {
    grant(3, type..., hero);
    UnitSavedState before = hero.SavedState();
    grant(20, type..., hero);
    EXPECT_FALSE(hero.SavedState() == before);
    remove(20, type..., hero);
    EXPECT_TRUE(hero.SavedState() == before);
  };
  for (auto [grant, remove] : pairs) expectUndone(grant, remove);
  expectUndone(RaiseParam, UndoRaiseParam, EnumParameterType::SPEED);
  expectUndone(ExtendRankUps, UndoExtendRankUps, EnumParameterType::HIT);
  expectUndone(RaiseAttributeGuard, UndoRaiseAttributeGuard, EnumAttribute::ICE);
  expectUndone(RaiseAnomalyGuard, UndoRaiseAnomalyGuard, EnumBattleAnomaly::BURN);
  expectUndone(GrantGuardGrowth, RemoveGuardGrowth, EnumBattleAnomaly::BURN);
  expectUndone(RaiseAnomalyChance, UndoRaiseAnomalyChance, EnumBattleAnomaly::BURN);
  CutAnomalyDamage(5000, EnumBattleAnomaly::BURN, hero);
  expectUndone(CutAnomalyDamage, UndoCutAnomalyDamage, EnumBattleAnomaly::POISON);
  EXPECT_THAT(arena.complaints, IsEmpty());
}

TEST_F(EffectsTest, TimedGrantsOutlastTheirRemoval) {
  GrantStatus(SKILL_STATUS::AVOID, 3000, 2, hero);
  LiftStatus(SKILL_STATUS::AVOID, 2, hero);
  EXPECT_TRUE(hero.SkillStatus.IsActive(SKILL_STATUS::AVOID));
  LiftStatus(SKILL_STATUS::AVOID, 0, hero);
  EXPECT_FALSE(hero.SkillStatus.IsActive(SKILL_STATUS::AVOID));

  LowerSpCosts(1000, 0, hero, hero, "thrift");
  LowerSpCosts(1000, 0, hero, ally, "thrift");
  UndoLowerSpCosts(1000, 3, hero, hero, "thrift");
  UndoLowerSpCosts(1000, 0, hero, ally, "thrift");
  UndoLowerSpCosts(1000, 0, hero, ally, "thrift");
  EXPECT_EQ(hero.SkillParams.ValueOf(SKILL_PARAM::USE_SP_DOWN), 1000);
}

TEST_F(EffectsTest, SlipDamageKeepsTheGrantersIntelligence) {
  wolf.RaiseParamRank(EnumParameterType::INTELLIGENCE, 1, 3);
  GrantSlipDamage(50, static_cast<EnumAttribute>(9), 3, hero, wolf, false);
  auto slip = hero.SkillStatus.Info(SKILL_STATUS::SLIP_DAMAGE);
  EXPECT_THAT((std::array{slip.param1, slip.param2, slip.param3, slip.param4}), ElementsAre(50, 1, 3, 125));
}

TEST_F(EffectsTest, TemporaryRatesAddUp) {
  CutDamageOnce(500, hero);
  RaiseDamageTakenOnce(2500, hero);
  EXPECT_EQ(hero.CombatRates.GetRate(COMBAT_RATE::DAMAGE_CUT), -0.2f);
}

TEST_F(EffectsTest, HealsAndDamageRoundUp) {
  hero.Hp = 101;
  DealDamageByHpShare(2500, hero, 0);
  HealByDamageDealt(2500, hero);  // it has dealt nothing
  RaiseHealGiven(2500, hero);
  RaiseHealReceived(2500, hero);
  Arena::AddPassive(hero, {.kind = EnumBattleEffectPassiveSkillEffect::HP_RECOVERED_UP});
  Strike(hero, wolf, 50);
  Strike(hero, wolf, 51);
  HealByDamageDealt(2500, hero);
  HealFixedHp(101, ally, hero);
  EXPECT_THAT(Amounts(hero), ElementsAre(26, 38, 127));
  const Change& fixed = hero.HpSpChanges.back();
  EXPECT_EQ(fixed.HitNo, 2);
  EXPECT_TRUE(fixed.ShowsPopOfHealed && !fixed.ShowsPopOfHealer);
  EXPECT_EQ(hero.Hp, 101) << "only the conductor changes HP";
}

TEST_F(EffectsTest, PowerGrowsToItsLimitOrWithAllSp) {
  BattleActiveSkillBase& skill = Arena::AddSkill(hero, {.power = 100});
  hero.ChosenSkill = &skill;
  RaiseSkillPower(50, 120, hero);
  EXPECT_EQ(skill.AddedPower, 20);
  RaiseSkillPower(50, 90, hero);
  EXPECT_EQ(skill.AddedPower, -10);

  hero.Sp = 40;
  SpendAllSpForPower(1, hero);
  EXPECT_EQ(skill.Power, 100u) << "without the coefficients";
  EXPECT_EQ(hero.HeldSp(), 0);
  arena.units.PowerCoefs = New<BattlePowerCoefAsset>();
  arena.units.PowerCoefs->_bandsByKind = {{{0, 200, 2.5f}}};
  hero.AddSp(111, true);
  SpendAllSpForPower(1, hero);
  for (const char* target : {"the first target", "the second"}) {
    EXPECT_EQ(skill.Power, 278u) << target;
    EXPECT_EQ(hero.HeldSp(), 0);
    SpendAllSpForPower(1, hero);
  }
}

TEST_F(EffectsTest, MissionsCountWhatTheSideDoesToItself) {
  RaiseRank(3, EnumParameterType::ATTACK, 3, ally, hero);
  RaiseRank(1, EnumParameterType::SPEED, 3, ally, wolf);
  LowerRank(1, EnumParameterType::ATTACK, 3, wolf, hero);
  GrantStatus(SKILL_STATUS::RANK_DOWN_INVALID, 0, 0, ally);
  LowerRank(1, EnumParameterType::ATTACK, 3, ally, hero);
  GrantCover(ally, hero, false);
  EXPECT_EQ(ally.GetParamRank(EnumParameterType::ATTACK), 2);
  EXPECT_EQ(Counted(EnumQuestActionType::RANK_UP), 1u);
  EXPECT_EQ(Counted(EnumQuestActionType::RANK_DOWN), 0u);
  EXPECT_EQ(Counted(EnumQuestActionType::COVER), 1u);
  EXPECT_EQ(arena.missions.DeepestRanks[SlotOf(EnumParameterType::ATTACK)], 1u);
  EXPECT_EQ(arena.missions.HighestRanks[SlotOf(EnumParameterType::SPEED)], 1u);
}

TEST_F(EffectsTest, ClearingAllSparesWhatCannotBeRemoved) {
  GrantStatus(SKILL_STATUS::AVOID, 3000, 3, hero, true);
  GrantGuts(hero);
  EXPECT_FALSE(HasAnythingToClear(hero));
  UnitSavedState spared = hero.SavedState();
  GrantCover(ally, hero, false);
  GrantStatus(SKILL_STATUS::ALWAYS_HIT, 0, 3, hero);
  RaiseAttributeAttackRank(1, EnumAttribute::FIRE, 0, hero, hero);
  LowerRank(1, EnumParameterType::HIT, 0, hero, wolf);
  EXPECT_TRUE(HasAnythingToClear(hero));
  ClearBuffsAndDebuffs(hero);
  EXPECT_TRUE(hero.SavedState() == spared);
  EXPECT_FALSE(ally.CoversOrIsCovered());
}

TEST_F(EffectsTest, ATimedStatusRunsOutByItselfUnlessItHadNoTurns) {
  GrantSlipDamage(100, EnumAttribute::FIRE, 0, wolf, hero, false);
  GrantReflection(3000, EnumBattleSkillRange::LONG, 0, wolf, false);
  for (int turns : {2, 0}) {
    RemoveSlipDamage(turns, wolf);
    RemoveReflection(turns, wolf);
    for (SKILL_STATUS status : {SKILL_STATUS::SLIP_DAMAGE, SKILL_STATUS::LONG_RANGE_ATTACK_REFLECT})
      EXPECT_EQ(wolf.SkillStatus.IsActive(status), turns != 0);
  }
}

TEST_F(EffectsTest, TheGreatestChargeCounts) {
  for (auto [amount, held] : {std::pair{2000, 2000}, {5000, 5000}, {1000, 5000}}) {
    GrantPowerCharge(amount, hero, false);
    EXPECT_EQ(hero.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::POWER_CHARGE).Param1, held);
  }
}

TEST_F(EffectsTest, QuasiAilmentsAreRequestedOnceAndYieldToSleep) {
  InflictWince(wolf);
  InflictWince(wolf);
  AddStun(60, wolf);
  EXPECT_EQ(wolf.StatusRequests.size(), 1u);
  AddStun(40, wolf);
  EXPECT_TRUE(wolf.HasStunRequest());

  hero.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  EXPECT_FALSE(IsFreeToBeCharmed(hero));
  InflictAnomaly(EnumBattleAnomaly::POISON, hero);
  EXPECT_TRUE(hero.HasQuasiAnomaly());
  InflictAnomaly(EnumBattleAnomaly::SLEEP, hero);
  EXPECT_FALSE(hero.HasQuasiAnomaly());
  EXPECT_EQ(hero.AnomalyRequest->Anomaly, EnumBattleAnomaly::SLEEP);
}

TEST_F(EffectsTest, CountersGoToTheRunningAttacker) {
  constexpr auto Poison = EnumBattleAnomaly::POISON;
  EXPECT_FALSE(HasAttackerToCounter(wolf));
  Strike(hero, wolf);
  Strike(ally, wolf);
  hero.UnitStatus.RemoveStatusBit(UNIT_STATUS::ATTACKING);
  ArmCounter(wolf, false);
  EXPECT_EQ(wolf.GetCounterTargetNo(), ally.UnitNo);

  EXPECT_TRUE(CanAfflictAttacker(Poison, wolf) && HasAttackerToAfflict(Poison, wolf));
  GrantAnomalyImmunity(Poison, 0, hero, false);
  EXPECT_FALSE(CanAfflictAttacker(Poison, wolf));
  EXPECT_EQ(hero.BlockedPassives.at(0).Type, BlockedPassive::REASON::ANOMALY_GUARD);
  InflictAnomalyOnAttackers(Poison, wolf);
  EXPECT_TRUE(ally.AnomalyRequest && !hero.AnomalyRequest);
}

TEST_F(EffectsTest, APassiveCoverServesOneAllyAtATime) {
  GrantPassiveCover(hero, 5000, "shield");
  EXPECT_TRUE(IsFreeOfCovers(hero));
  ally.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::PASSIVE_COVERED, {.param1 = hero.UnitNo});
  EXPECT_FALSE(IsFreeOfCovers(hero));
  EXPECT_FALSE(IsFreeOfCovers(ally));
  RemovePassiveCover(hero, "shield");
  EXPECT_TRUE(IsFreeOfCovers(hero));
}

TEST_F(EffectsTest, TheTwoResurrectionsRoundApart) {
  Revive(5000, hero);
  EXPECT_FALSE(hero.PendingRevival) << "it is alive";
  hero.Die();
  Revive(5000, hero);
  EXPECT_EQ(hero.PendingRevival->RecoverHp, 500);

  EXPECT_TRUE(ClaimResurrection(hero));
  EXPECT_FALSE(ClaimResurrection(hero) || MayBecomeZombie(hero));
  ReviveOnce(5000, hero);
  EXPECT_EQ(hero.PendingRevival->RecoverHp, 499);
  EXPECT_TRUE(MayBecomeZombie(hero));
}

TEST_F(EffectsTest, OneFallTakesOnlyOneOfTwoPassivesThatKeepTheUnitUp) {
  EXPECT_TRUE(MayBecomeZombie(hero));
  hero.FiredPassives = {{.PassiveSkill = &Arena::AddPassive(hero, {EnumBattleEffectPassiveSkillEffect::ZOMBIE})}};
  EXPECT_FALSE(MayBecomeZombie(hero)) << "the other keeps its use for the next fall";
}

TEST_F(EffectsTest, EachStandingPowderRockAddsAHit) {
  UnitEnemy& left = AddRock(UnitEnemy::RockKind::POWDER_ROCK);
  UnitEnemy& right = AddRock(UnitEnemy::RockKind::POWDER_ROCK);
  EXPECT_EQ(left.RockName(), "火薬岩");
  EXPECT_EQ(wolf.RockName(), "");
  wolf.ChosenSkill = wolf.PlainAttack;
  wolf.TargetUnitList = {&hero};
  left.Hp = 0;
  left.Die();
  arena.DictateDraws({1});
  AddRockDamage(hero, wolf, 50);
  ASSERT_EQ(hero.ReceivedHits.size(), 1u);
  EXPECT_EQ(hero.ReceivedHits[0].damage, 50);
  EXPECT_EQ(hero.ReceivedHits[0].hitNo, 2);
  EXPECT_TRUE(right.Explosion && !left.Explosion);

  EXPECT_FALSE(IsBrokenRock(right) || IsFreeToBeStunned(right));
  RestoreRock(left);
  EXPECT_FALSE(left.IsDead());
  EXPECT_EQ(left.Hp, 1000);
}

TEST_F(EffectsTest, OreRocksDrawUntilOneSucceeds) {
  AddRock(UnitEnemy::RockKind::ORE_ROCK);
  AddRock(UnitEnemy::RockKind::ORE_ROCK);
  arena.DictateDraws({0.5f, 0.3f});
  DrawOreSleep(hero, wolf, 3000);
  EXPECT_FALSE(hero.AnomalyRequest);
  arena.DictateDraws({0.2f});
  DrawOreSleep(hero, wolf, 3000);
  EXPECT_TRUE(hero.AnomalyRequest);

  GrantStatus(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT, 0, 0, ally);
  arena.DictateDraws({0.5f, 0.2f});
  DrawOreSleep(ally, wolf, 3000);
  EXPECT_TRUE(ally.OreSleepOutcome.HasBlockedEffects() && !ally.AnomalyRequest);
}

TEST_F(EffectsTest, ABlastGoesOffOnceWhereItWasHitOrReflected) {
  wolf.AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  hero.TargetUnitList = {&wolf};
  GrantInstantBlast(hero);
  SetOffBlasts(hero, false);
  EXPECT_THAT(Amounts(wolf), IsEmpty());
  SetOffBlasts(hero, true);
  Strike(hero, wolf);
  SetOffBlasts(hero, false);
  EXPECT_THAT(Amounts(wolf), ElementsAre(250));
}

}  // namespace
}  // namespace velden
