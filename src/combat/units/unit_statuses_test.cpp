#include <gtest/gtest.h>

#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "frame/resources/message_keys.h"

namespace velden {
namespace {

struct UnitStatuses : testing::Test {
  void Act(BaseBattleUnit& actor) {
    actor.BeginAction();
    actor.EndAttack();
    actor.EndAction();
  }
  static void Cover(BaseBattleUnit& cover, BaseBattleUnit& covered) {
    cover.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT);
    covered.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = cover.UnitNo});
  }
  // `enemy` attacks `unit`, which then decides whether it reflects.
  void Attack(std::initializer_list<std::pair<HIT_RESULT, EnumBattleSkillRange>> hits) {
    unit.RemoveReflect();
    unit.ReceivedHits.clear();
    enemy.UnitStatus.SetStatusBit(UNIT_STATUS::ATTACKING);
    for (auto [result, range] : hits)
      unit.ReceivedHits.push_back({.attackerNo = enemy.UnitNo, .skillRange = range, .hitResult = result});
    unit.ArmReflect();
  }

  Arena arena;
  UnitPlayer& unit = arena.AddPlayer({.hp = 999});
  UnitEnemy& enemy = arena.AddEnemy();
};

TEST_F(UnitStatuses, TurnsCountTheUnitsOwnActions) {
  unit.SkillStatus.Grant(SKILL_STATUS::AVOID, true, 3000, 0, 0, 0, 2);
  unit.SkillStatus.Grant(SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, false, 1000, 0, 0, 0, 0);
  unit.SkillParams.AddValue(SKILL_PARAM::USE_SP_DOWN, 2000, 0, "brief", 2);
  unit.SkillParams.AddValue(SKILL_PARAM::USE_SP_DOWN, 300, 0, "lasting", 0);
  unit.SkillParams.AddAccessoryValue(SKILL_PARAM::USE_SP_DOWN, 40);
  unit.RaiseParamRank(EnumParameterType::SPEED, 1, 2);
  unit.LowerResistanceRank(EnumAttribute::ICE, 1, 2);
  unit.RaiseAttributeAttackRank(EnumAttribute::FIRE, 1, 2);
  auto timed = [&] {
    return std::array<int, 5>{unit.SkillStatus.IsActive(SKILL_STATUS::AVOID),
                              unit.SkillParams.ValueOf(SKILL_PARAM::USE_SP_DOWN),
                              unit.GetParamRank(EnumParameterType::SPEED), unit.GetResistanceRank(EnumAttribute::ICE),
                              unit.GetAttributeAttackRank(EnumAttribute::FIRE)};
  };
  Act(unit);
  unit.BeginAction();
  EXPECT_EQ(timed(), (std::array{1, 2340, 1, -1, 1}));
  unit.EndAction();
  EXPECT_EQ(timed(), (std::array{0, 340, 0, 0, 0}));

  Act(unit);
  ASSERT_EQ(unit.HpSpChanges.size(), 3u);
  EXPECT_EQ(unit.HpSpChanges[2].Value, 100);
  unit.SkillParams.RemoveValue(SKILL_PARAM::USE_SP_DOWN, 300, 1, "lasting");  // another granter's
  EXPECT_EQ(unit.SkillParams.ValueOf(SKILL_PARAM::USE_SP_DOWN), 340);
  unit.SkillParams.RemoveValue(SKILL_PARAM::USE_SP_DOWN, 300, 0, "lasting");
  EXPECT_EQ(unit.SkillParams.ValueOf(SKILL_PARAM::USE_SP_DOWN), 40);
}

TEST_F(UnitStatuses, ThePlayersSideIsFirstOfTheFirstAndLastOfTheLast) {
  auto grant = [&](SKILL_STATUS status) {
    unit.SkillStatus.Grant(status, false, 7, 0, 0, 0, 0);
    enemy.SkillStatus.Grant(status, false, 7, 0, 0, 0, 0);
    return std::pair(unit.SkillStatus.ActionPriority(), enemy.SkillStatus.ActionPriority());
  };
  EXPECT_EQ(grant(SKILL_STATUS::AVOID), std::pair(5, 5));
  EXPECT_EQ(grant(SKILL_STATUS::LAST_ACTION), std::pair(11, 10));
  EXPECT_EQ(grant(SKILL_STATUS::FIRST_ACTION), std::pair(0, 1));
  EXPECT_EQ(unit.SkillStatus.AttributeDamageCut(EnumAttribute::NONE), 0);
}

TEST_F(UnitStatuses, TheFirstIndividualGrantStaysAndGutsAreCounted) {
  using enum INDIVIDUAL_STATUS;
  auto& statuses = unit.SkillIndividualStatus;
  for (int target : {3, 4}) {
    statuses.Activate(ENABLE_COUNTER, {.param1 = target});
    statuses.Activate(GUTS);
  }
  EXPECT_EQ(unit.GetCounterTargetNo(), 3);
  EXPECT_FALSE(statuses.Info(ENABLE_COUNTER).OutlastsClearing);
  EXPECT_TRUE(statuses.Info(GUTS).OutlastsClearing);
  unit.DropLeftoverRetaliations();
  EXPECT_FALSE(unit.CanCounter());
  statuses.RemoveStatus(GUTS);
  EXPECT_TRUE(statuses.IsActive(GUTS));
  statuses.RemoveStatus(GUTS);
  EXPECT_FALSE(statuses.IsActive(GUTS));
}

TEST_F(UnitStatuses, EachQuasiAilmentCostsOneAction) {
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE | UNIT_STATUS::ST_STUN);
  unit.CurrentStunValue = 120;
  UnitSavedState before = unit.SavedState();
  unit.DrawHindrance(false);
  EXPECT_TRUE(unit.SavedState() == before);
  unit.DrawHindrance(true);
  EXPECT_EQ(unit.Hindrance, HINDRANCE::STUN);
  EXPECT_FALSE(unit.HasPendingResults());
  unit.DrawHindrance(true);
  EXPECT_TRUE(unit.IsUnhindered());
  EXPECT_TRUE(unit.HasWinceRequest() && unit.HasStunRequest() && !unit.HasCharmRequest());
  EXPECT_EQ(unit.StatusRequests[0].Change, CHANGE_TYPE::ENDS);
  EXPECT_EQ(unit.CurrentStunValue, 0u);
}

TEST_F(UnitStatuses, AUnitLosesTheActionThatItIsHeldInButNotTheOneInWhichItGetsUp) {
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  EXPECT_TRUE(unit.LosesAction());
  unit.DrawHindrance(true);
  unit.BeginAction();
  EXPECT_TRUE(unit.LosesAction());
  unit.EndAction();
  EXPECT_FALSE(unit.LosesAction());
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_STUN);
  EXPECT_TRUE(unit.LosesAction());

  enemy.AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  EXPECT_TRUE(enemy.LosesAction());
  enemy.AnomalyState.TurnsHeld = 3;  // it wakes for certain
  EXPECT_FALSE(enemy.LosesAction());
  enemy.AnomalyState.TurnsHeld = 0;
  enemy.UnitStatus.SetStatusBit(UNIT_STATUS::WOKEN_BY_HIT);
  EXPECT_FALSE(enemy.LosesAction());
}

TEST_F(UnitStatuses, SleepNamesTheReasonWhileACharmIsServed) {
  unit.AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_CHARM);
  arena.DictateDraws({0.9f});
  unit.DrawHindrance(true);
  EXPECT_EQ(unit.Hindrance, HINDRANCE::SLEEP);
  EXPECT_TRUE(unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_CHARM_SERVED));
}

TEST_F(UnitStatuses, StunGathersButSparesAUnitThatIsHeld) {
  EXPECT_FALSE(enemy.AddPendingStun(60));
  enemy.TakePendingStun();
  EXPECT_TRUE(enemy.AddPendingStun(40));
  EXPECT_FALSE(enemy.IsStunned);
  enemy.TakePendingStun();
  EXPECT_TRUE(enemy.IsStunned);
  EXPECT_FALSE(enemy.AddPendingStun(40));
  EXPECT_EQ(enemy.CurrentStunValue + enemy.PendingStun, 100u);

  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  EXPECT_FALSE(unit.AddPendingStun(150));
  unit.TakePendingStun();
  EXPECT_FALSE(unit.IsStunned);
  unit.EndQuasiAnomalies();
  EXPECT_EQ(unit.CurrentStunValue, 150u);  // only a stun takes the gauge with it
  EXPECT_TRUE(unit.IsAbleToAct());
}

TEST_F(UnitStatuses, ANewWaveLeavesOnlyWhatLastsForTheBattle) {
  using enum COMBAT_RATE;
  unit.AddLastingParam(BASE_PARAM_TYPE::MAX_SP, 20);
  unit.CombatRates.AddAccessoryRate(HIT_CHANCE, 500);
  unit.SkillParams.AddLastingValue(SKILL_PARAM::SP_INIT_UP, 5);
  UnitSavedState lasting = unit.SavedState();

  unit.AnomalyState.Begin(EnumBattleAnomaly::FROSTBITE);
  unit.AnomalyState.AddGuardRank(EnumBattleAnomaly::BURN, 30);
  unit.AnomalyState.AddInflictChance(EnumBattleAnomaly::BURN, 30);
  unit.AnomalyState.RequestRecovery({});
  unit.AddBaseParam(EnumParameterType::ATTACK, 50);
  unit.AttributeResistance.AddSkillAmount(EnumAttribute::ICE, 10);
  unit.CombatRates.AddRate(HIT_CHANCE, 1000);
  unit.CombatRates.AddTempRate(CRITICAL_CHANCE, 1000);
  unit.SkillStatus.Grant(SKILL_STATUS::ALWAYS_HIT, true, 0, 0, 0, 0, 0);
  unit.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::METAL_BODY);
  unit.SkillParams.AddValue(SKILL_PARAM::USE_SP_DOWN, 1, 0, "effect", 0);
  unit.TurnResetParams.AddParam(BattleUnitTurnResetParams::PARAM_TYPE::TURN_SP_RECOVER, 1);
  unit.UnitStatus.SetStatusBit(UNIT_STATUS::ST_CHARM | UNIT_STATUS::ST_CHARM_SERVED);
  unit.LowerParamRank(EnumParameterType::HIT, 1, 0);
  unit.RaiseAttributeAttackRank(EnumAttribute::FIRE, 1, 0);
  unit.AddPendingStun(10);
  unit.RequestWince();
  unit.ActionsInWave = 4;
  unit.EnterNextWave();
  EXPECT_TRUE(unit.SavedState() == lasting);
  EXPECT_FALSE(unit.HasPendingResults());
}

TEST_F(UnitStatuses, ACoverEndsWithItsLastChargeOrTheCoverersNextAction) {
  UnitPlayer &second = arena.AddPlayer(), &third = arena.AddPlayer();
  Cover(unit, second);
  Cover(unit, third);
  second.Die();
  EXPECT_TRUE(unit.CoversOrIsCovered());
  third.Die();
  EXPECT_FALSE(unit.CoversOrIsCovered());

  UnitEnemy& guarded = arena.AddEnemy();
  Cover(enemy, guarded);
  Act(guarded);
  EXPECT_TRUE(guarded.CoversOrIsCovered());
  Act(enemy);
  EXPECT_FALSE(guarded.CoversOrIsCovered() || enemy.CoversOrIsCovered());

  Cover(enemy, guarded);
  enemy.Vanish();
  EXPECT_FALSE(guarded.CoversOrIsCovered());
}

TEST_F(UnitStatuses, APassiveCoverDrawsUntilOneFiresAndItsSkillPays) {
  auto& skill = Arena::AddPassive(unit, {.kind = BaseBattleUnit::PassiveKind::COVER_GRANT, .count = 2});
  unit.PassiveCoverList = {{"another", 3000}, {"effect", 5000}};
  arena.DictateDraws({0.3f, 0.5f});
  EXPECT_FALSE(unit.DrawPassiveCover());
  arena.DictateDraws({0.1f});
  EXPECT_TRUE(unit.DrawPassiveCover());
  unit.SpendPassiveCover();
  EXPECT_EQ(skill.UsesLeft, 2u);
  arena.DictateDraws({0.4f, 0.2f});
  EXPECT_TRUE(unit.DrawPassiveCover());
  unit.SpendPassiveCover();
  unit.SpendPassiveCover();
  EXPECT_EQ(skill.UsesLeft, 1u);
}

TEST_F(UnitStatuses, TheFirstHitDecidesWhetherAnAttackIsReflected) {
  using enum EnumBattleSkillRange;
  unit.SkillStatus.Grant(SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, false, 4000, 1, 0, 0, 0);
  Attack({{HIT_RESULT::HIT, LONG}, {HIT_RESULT::HIT, SHORT}});
  EXPECT_FALSE(unit.CanReflect());
  Attack({{HIT_RESULT::MISS, LONG}, {HIT_RESULT::HIT, SHORT}});
  EXPECT_TRUE(unit.CanReflect());
  EXPECT_EQ(unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::ENABLE_REFLECT).Param1, 4000);
  EXPECT_EQ(unit.GetReflectTargetNo(), enemy.UnitNo);

  UnitEnemy& cover = arena.AddEnemy();
  Cover(cover, enemy);
  Attack({{HIT_RESULT::HIT, SHORT}});
  EXPECT_EQ(unit.GetReflectTargetNo(), cover.UnitNo);
  EXPECT_TRUE(unit.LandsOnCoverer && unit.AimedUnitNo == enemy.UnitNo);
  Arena::AddPassive(unit, {.kind = BaseBattleUnit::PassiveKind::IGNORE_COVER});
  Attack({{HIT_RESULT::HIT, SHORT}});
  EXPECT_EQ(unit.GetReflectTargetNo(), enemy.UnitNo);
  EXPECT_TRUE(!unit.LandsOnCoverer && unit.PassesCoverer && unit.IgnoredCovererNo == cover.UnitNo);

  unit.AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  Attack({{HIT_RESULT::HIT, SHORT}});
  EXPECT_FALSE(unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ENABLE_REFLECT));
}

TEST_F(UnitStatuses, ABlockedBeforeDamageEffectIsShownOnce) {
  using Result = OreSleepResult;
  Result blocked(Result::OUTCOME::IMMUNE, Result::REASON::ANOMALY_GUARD);
  Result needless(Result::OUTCOME::ALREADY_ASLEEP, Result::REASON::INEFFECTIVE);
  for (Result* result : {&blocked, &needless, &blocked}) {
    result->ShowBlockedMessage();
    result->ShowIneffectiveMessage(unit, {&enemy});
    result->ShowBlockedHits(enemy);
  }
  ASSERT_EQ(arena.cues.size(), 3u);
  EXPECT_EQ(std::get<cue::GuardMessage>(arena.cues[0]).message, GuardText::ANOMALY_INVALID);
  EXPECT_EQ(std::get<cue::BlockedHit>(arena.cues[1]).unit, &enemy);
  EXPECT_EQ(std::get<cue::IneffectiveMessage>(arena.cues[2]).message, BattleAnnouncement::SKILL_INEFFECT_SLEEP);
}

TEST_F(UnitStatuses, EachQuasiAilmentEndsByItself) {
  using enum UNIT_STATUS;
  constexpr UNIT_STATUS All[] = {ST_WINCE, ST_WINCE_SERVED, ST_CHARM,     ST_CHARM_SERVED,
                                 ST_STUN,  ST_STUN_SERVED,  ST_EXHAUSTION};
  struct {
    void (BaseBattleUnit::*end)();
    UNIT_STATUS status, served;
  } cases[] = {{&BaseBattleUnit::EndWince, ST_WINCE, ST_WINCE_SERVED},
               {&BaseBattleUnit::EndCharm, ST_CHARM, ST_CHARM_SERVED},
               {&BaseBattleUnit::EndStun, ST_STUN, ST_STUN_SERVED}};
  for (auto& c : cases) {
    for (UNIT_STATUS status : All) unit.UnitStatus.SetStatusBit(status);
    (unit.*c.end)();
    for (UNIT_STATUS status : All)
      EXPECT_EQ(unit.UnitStatus.HasStatusBit(status), status != c.status && status != c.served);
  }
}

}  // namespace
}  // namespace velden
