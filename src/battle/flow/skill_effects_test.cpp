// How the effects of skills, ailments and passives work.
#include <gmock/gmock.h>

#include <random>

#include "battle/flow/presentation_plan.h"
#include "battle/testing/duel.h"
#include "combat/battle.h"
#include "combat/skills/passive_rules.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_skills.h"

namespace velden {
namespace {

class SkillEffectPhaseTest : public testing::Test, public Duel {
 protected:
  using enum EnumBattleEffectActiveSkillEffect;
  using Target = EnumBattleSkillTarget;
  using Texts = std::vector<std::string>;
  using Numbers = std::vector<int>;

  void TearDown() override {
    EXPECT_EQ(complaints, Texts{});
    for (BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) EXPECT_FALSE(unit->HasPendingResults());
  }
  template <class Kind>
  static std::uint32_t Select(Kind kind) {
    return static_cast<std::uint32_t>(kind);
  }
  static BattleActiveSkillBase& Spell(Target target, const ActiveEffect& effect) {
    auto& skill = Arena::AddSkill(Player(0), {.type = EnumBattleSkillType::DEBUFF, .target = target});
    AddEffect(skill, effect);
    return skill;
  }
  void Use(BaseBattleUnit& unit, const char* tavrinSkillId, const BaseBattleUnit& target) {
    unit.LoadTavrinActiveSkill(tavrinSkillId, EnumBattleSkillLabel::SILVER_DEFAULT, 0, 0);
    Act(unit, *unit.ActiveSkills.back(), target);
  }
  static Numbers NumbersOf(const UnitList& units) {
    Numbers numbers;
    for (const BaseBattleUnit* unit : units) numbers.push_back(unit->UnitNo);
    return numbers;
  }
  // It fires once, after the unit's next action.
  static BattlePassiveSkillEffects& AddPassive(BaseBattleUnit& unit, ArenaPassive numbers,
                                               Target target = Target::SELF) {
    numbers.count = 1;
    BattlePassiveSkillEffects& effects = *Arena::AddPassive(unit, numbers).Effects;
    effects.AtTimingConditionSet = BattleConditionSet("always");
    effects.Timing = EnumBattleTiming::AFTER_UNIT_ACTION;
    effects.AtTiming.Effects[0].Target = target;
    effects.AtTiming.Effects[0].TurnsItLasts = 3;
    return effects;
  }
  static std::vector<UnitSavedState> SavedState() {
    std::vector<UnitSavedState> kept;
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) kept.push_back(*unit);
    return kept;
  }
  void LetEffectsRunOut() {
    auto& rest = Arena::AddSkill(Player(0), {.type = EnumBattleSkillType::BUFF, .target = Target::SELF, .power = 0});
    for (int turn = 0; turn < 8; ++turn)
      for (BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) Act(*unit, rest, *unit);
  }
  static void ExpectNothingLeft(const std::vector<UnitSavedState>& fresh) {
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
      SCOPED_TRACE(unit->UnitNo);
      const UnitSavedState& before = fresh[unit->UnitNo];
      EXPECT_TRUE(unit->SkillStatus == before.SkillStatus);
      EXPECT_TRUE(unit->SkillIndividualStatus == before.SkillIndividualStatus);
      EXPECT_TRUE(unit->SkillParams == before.SkillParams);
      EXPECT_TRUE(unit->AnomalyState == before.AnomalyState);
      EXPECT_TRUE(unit->ParamRanks == before.ParamRanks);
      EXPECT_TRUE(unit->ResistanceRanks == before.ResistanceRanks);
      EXPECT_TRUE(unit->AttributeAttackRanks == before.AttributeAttackRanks);
      EXPECT_TRUE(unit->CombatRates == before.CombatRates);
      EXPECT_TRUE(unit->AttributeResistance == before.AttributeResistance);
      EXPECT_TRUE(unit->BaseParams == before.BaseParams);
    }
  }
  const ActiveEffect poison{.Kind = ANOMALY_GRANT, .Subject = Select(EnumBattleAnomaly::POISON)};
  const ActiveEffect weaken{.Kind = RANK_DOWN, .Subject = Select(EnumParameterType::ATTACK), .Value = 1};
};

TEST_F(SkillEffectPhaseTest, AilmentsComeFirstAndPassOverThoseWhoFellToTheHit) {
  auto& skill = Arena::AddSkill(Player(0), {.target = Target::ENEMY_ALL, .power = 10});
  AddEffect(skill, weaken);
  AddEffect(skill, poison);
  Enemy(1).Hp = 1;
  Act(Player(0), skill, Enemy(0));

  auto effects = view.Shown<cue::EffectBegun>();
  ASSERT_EQ(effects.size(), 4u);
  EXPECT_EQ(effects[0].effect->Kind, ANOMALY_GRANT);
  EXPECT_EQ(NumbersOf(view.Shown<cue::AnomalyLine>().at(0).units), (Numbers{3, 5}));
  EXPECT_EQ(Enemy(2).GetParamRank(EnumParameterType::ATTACK), -1);
  EXPECT_FALSE(Enemy(1).AnomalyState.HasAnomaly());

  Enemy(0).Hp = 1;
  Attack(Enemy(0), Player(0));
  EXPECT_TRUE(Enemy(0).IsDead()) << "of its poison";
  EXPECT_EQ(Lines(), (Texts{"ATTACK", "DOWN"}));
  EXPECT_GT(BattleCommon::Battle->missions.EffectDamageTakenBy(3), 0u);
}

TEST_F(SkillEffectPhaseTest, ALacerationTakesTheRaisedRanksAway) {
  Enemy(0).RaiseParamRank(EnumParameterType::ATTACK, 2, 3);
  Enemy(0).LowerParamRank(EnumParameterType::SPEED, 1, 3);
  auto& skill = Spell(Target::ENEMY_ALL, {.Kind = ANOMALY_GRANT, .Subject = Select(EnumBattleAnomaly::LACERATION)});
  Act(Player(0), skill, Enemy(0));
  EXPECT_EQ(Enemy(0).GetParamRank(EnumParameterType::ATTACK), 0);
  EXPECT_EQ(Enemy(0).GetParamRank(EnumParameterType::SPEED), -1);
  ASSERT_EQ(Lines(), (Texts{"RIDER_ATTACK", "RESET_RANK_UP"}));
  EXPECT_EQ(NumbersOf(view.Shown<cue::ChangeLine>()[0].units), Numbers{3});
}

TEST_F(SkillEffectPhaseTest, WhoIsWokenByAHitActsWhenItsTurnComes) {
  Enemy(0).AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  Enemy(0).AnomalyState.AnomalyEffect.Param4 = 10000;  // the chance to wake
  Attack(Player(0), Enemy(0));
  EXPECT_EQ(Enemy(0).AnomalyState.CurrentAnomaly(), EnumBattleAnomaly::SLEEP);
  Attack(Enemy(0), Player(0));
  EXPECT_FALSE(Enemy(0).AnomalyState.HasAnomaly());
  EXPECT_EQ(Lines(), Texts{"ATTACK"});
}

TEST_F(SkillEffectPhaseTest, DelayedRecordsHaveAllComeBeforeTheBattleGoesOn) {
  auto& skill = Spell(Target::ENEMY_ONE, {.Kind = FIXED_DAMAGE, .Value = 400});
  skill.HitCount = 3;
  Act(Player(0), skill, Enemy(0));
  Numbers left;
  for (auto& change : view.Shown<cue::GaugeChange>()) left.push_back(change.after.hp);
  EXPECT_EQ(left, (Numbers{600, 200, 0}));
  EXPECT_EQ(view.Shown<cue::EffectBegun>().at(2).delay, 1.0f);
  EXPECT_EQ(Lines(), (Texts{"RIDER_ATTACK", "FIXED_DAMAGE", "DOWN"}));
}

TEST_F(SkillEffectPhaseTest, AGuardedEffectIsBlockedAndOneForEverybodyIsToldSideBySide) {
  Enemy(1).SkillStatus.Grant(SKILL_STATUS::RANK_DOWN_INVALID, /*outlastsClearing=*/false, 0, 0, 0, 0, 0);
  Act(Player(0), Spell(Target::ENEMY_ONE, weaken), Enemy(1));
  EXPECT_EQ(view.Shown<cue::EffectLine>().at(0).outcome, EFFECT_OUTCOME::IMMUNE);
  EXPECT_EQ(view.Shown<cue::BlockedHit>().size(), 1u);

  Act(Player(0), Spell(Target::ENEMY_AND_PLAYER_ALL, weaken), Enemy(0));
  auto lines = view.Shown<cue::EffectLine>();
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_EQ(NumbersOf(lines[0].units), (Numbers{0, 1, 2}));
  EXPECT_EQ(NumbersOf(lines[1].units), (Numbers{3, 5}));
  EXPECT_EQ(Enemy(1).GetParamRank(EnumParameterType::ATTACK), 0);
}

TEST_F(SkillEffectPhaseTest, ATwoPartEffectRaisesFirstAndThenStrengthens) {
  Player(1).Hp = 0;
  Player(1).Die();
  auto& skill = Spell(Target::PLAYER_ONE, {.Kind = RESURRECTION_AND_SPEED_RANK_UP, .Subject = 50, .Value = 2});
  Act(Player(0), skill, Player(1));
  EXPECT_FALSE(Player(1).IsDead());
  EXPECT_GT(Player(1).Hp, 0);
  EXPECT_EQ(Player(1).GetParamRank(EnumParameterType::SPEED), 2);
  EXPECT_EQ(view.Shown<cue::EffectBegun>().size(), 2u);
}

TEST_F(SkillEffectPhaseTest, AFullStunGaugeCostsOneActionWhoeverTheSkillAimsAt) {
  for (Target target : {Target::ENEMY_ALL, Target::ENEMY_AND_PLAYER_ALL}) {
    Enemy(0).CurrentStunValue = 90;
    std::uint32_t other = Enemy(1).CurrentStunValue;
    Act(Player(0), Spell(target, {.Kind = ADD_STUN_VALUE, .Value = 20}), Enemy(0));
    EXPECT_TRUE(Enemy(0).IsStunned && Enemy(0).UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN));
    EXPECT_EQ(Enemy(1).CurrentStunValue, other + 20);
    Attack(Enemy(0), Player(0));
    EXPECT_EQ(Lines(), Texts{});
    Attack(Enemy(0), Player(0));
    EXPECT_EQ(Lines(), Texts{"ATTACK"});
  }
}

TEST_F(SkillEffectPhaseTest, ExhaustionEndsWithTheTurnInWhichItHasCostAnAction) {
  Act(Player(0), Spell(Target::ENEMY_ALL, {.Kind = EXHAUSTION_GRANT}), Enemy(0));
  EXPECT_EQ(std::ranges::count(draws, std::pair(0.0f, 0.3f)), 2) << "all but the first begin with a delay";
  Attack(Enemy(0), Player(0));
  EndTurn();
  EXPECT_FALSE(Enemy(0).HasQuasiAnomaly());
  EXPECT_TRUE(Enemy(1).HasQuasiAnomaly());
}

TEST_F(SkillEffectPhaseTest, WhoRunsAwayIsGoneWhenTheSceneEnds) {
  Use(Enemy(0), "slime_run_away", Enemy(0));
  EXPECT_TRUE(Enemy(0).HasVanished());
  EXPECT_EQ(view.Shown<cue::EffectLine>().size(), 1u);
}

TEST_F(SkillEffectPhaseTest, RocksBlowUpWithTheBlowAndRiseAgain) {
  UnitEnemy &powder = *AsEnemy(Enemy(1)), &ore = *AsEnemy(Enemy(2));
  powder.SetRockKind("火薬岩");
  ore.SetRockKind("鉱石岩");
  Use(Enemy(0), "golem_blasting_fist", Player(0));
  EXPECT_EQ(view.Shown<cue::Hit>().size(), 2u);
  EXPECT_TRUE(powder.IsDead() && !ore.IsDead());

  Player(0).FillHp();
  Enemy(0).AnomalyState.AddInflictChance(EnumBattleAnomaly::SLEEP, 1'000'000);
  Use(Enemy(0), "golem_ore_fist", Player(0));
  EXPECT_TRUE(ore.IsDead());
  EXPECT_EQ(Player(0).AnomalyState.CurrentAnomaly(), EnumBattleAnomaly::SLEEP);

  Use(Enemy(0), "golem_raise_rocks", Player(0));
  EXPECT_FALSE(powder.IsDead() || ore.IsDead());
}

TEST_F(SkillEffectPhaseTest, ABlastThatIsSetOffIsToldTwiceAndEnds) {
  Enemy(0).AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  Player(0).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::IMMEDIATELY_BLAST);
  Attack(Player(0), Enemy(0));
  EXPECT_EQ(view.Shown<cue::BlastLine>().size(), 1u);
  EXPECT_EQ(Lines(), (Texts{"ATTACK", "PASSIVE_BLAST"}));
  EXPECT_LT(Enemy(0).Hp, view.Shown<cue::Hit>().at(0).after.hp);
  EXPECT_FALSE(Enemy(0).AnomalyState.HasAnomaly());
}

TEST_F(SkillEffectPhaseTest, WhoRisesByAPassiveIsSparedTheEffectsOfTheBlow) {
  BattlePassiveSkillEffects& effects =
      AddPassive(Enemy(0), {.kind = EnumBattleEffectPassiveSkillEffect::RESURRECTION_ONLY_ONCE, .value = 5000});
  effects.Timing = EnumBattleTiming::AFTER_UNIT_DEAD;
  auto& skill = Arena::AddSkill(Player(0));
  AddEffect(skill, poison);
  Enemy(0).Hp = 1;
  Act(Player(0), skill, Enemy(0));
  EXPECT_EQ(Lines(), (Texts{"RIDER_ATTACK", "DOWN", "RESURRECTION"}));
  EXPECT_EQ(Enemy(0).Hp, 500);
  EXPECT_FALSE(Enemy(0).AnomalyState.HasAnomaly());
}

TEST_F(SkillEffectPhaseTest, ThePlanNumbersRandomTargetsByTheirHitsAndDropsWhatMissed) {
  using enum EFFECT_OUTCOME;
  BattleActiveSkillBase& skill = Spell(Target::ENEMY_RANDOM, weaken);
  AddEffect(skill, poison);
  Player(0).ChosenSkill = &skill;
  const auto& effects = skill.Effects->AfterDamage.Effects;
  Enemy(0).EffectResults = {{&effects[0], HIT, 3}, {&effects[1], MISS, 0}};
  Enemy(1).EffectResults = {{&effects[0], HIT, 0}, {&effects[0], MISS, 1}};
  Enemy(2).EffectResults = {{&effects[0], HIT, 2}};
  Enemy(2).SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);

  PresentationPlan plan(QuestPlay::Units());
  plan.MakePlan(Player(0));
  ASSERT_EQ(plan.Entries().size(), 1u);
  const PlannedEffect& entry = plan.Entries()[0];
  auto places = [](auto& targets) {
    Numbers numbers;
    for (auto& target : targets) numbers.insert(numbers.end(), {target.UnitNo, target.HitNo});
    return numbers;
  };
  EXPECT_EQ(places(entry.HitTargets), (Numbers{4, 0, 3, 2}));
  EXPECT_EQ(places(entry.UnaffectedTargets), (Numbers{5, 1}));
  EXPECT_TRUE(entry.IsStaggered);
  for (int i = 0; i < 3; ++i) Enemy(i).EffectResults.clear();
}

TEST_F(SkillEffectPhaseTest, EachPassiveIsPlayedWholeBeforeTheNext) {
  using Passive = EnumBattleEffectPassiveSkillEffect;
  AddPassive(Player(0), {Passive::RANK_DOWN, Select(EnumParameterType::SPEED), 1}, Target::ENEMY_ALL);
  AddPassive(Player(0), {.kind = Passive::HP_FIXED_RECOVER, .value = 100});
  Player(0).Hp = 1;
  Enemy(1).SkillStatus.Grant(SKILL_STATUS::RANK_DOWN_INVALID, /*outlastsClearing=*/false, 0, 0, 0, 0, 0);
  Attack(Player(0), Enemy(0));

  std::string shown;
  for (const Cue& one : view.cues) {
    if (std::holds_alternative<cue::PassivePop>(one)) shown += "pop ";
    if (std::holds_alternative<cue::RankText>(one)) shown += "rank ";
    if (std::holds_alternative<cue::GuardMessage>(one)) shown += "guard ";
    if (std::holds_alternative<cue::GaugeChange>(one)) shown += "gauge ";
  }
  EXPECT_EQ(shown, "pop rank rank guard pop gauge ");
  EXPECT_GT(Player(0).Hp, 1);
}

TEST_F(SkillEffectPhaseTest, LateRanksTakeHoldAsTheyAreShownParameterByParameter) {
  using enum PassiveRankChange::TYPE;
  Player(1).PassiveRankChanges = {{RANK_UP, EnumParameterType::SPEED, 1, 3, /*IsLateEffect=*/true},
                                  {RANK_DOWN, EnumParameterType::ATTACK, 1, 3, /*IsLateEffect=*/false}};
  Attack(Player(0), Enemy(0));
  EXPECT_EQ(Lines(), (Texts{"ATTACK", "RANK_DOWN", "RANK_UP"}));
  EXPECT_EQ(Player(1).GetParamRank(EnumParameterType::SPEED), 1);
  EXPECT_EQ(Player(1).GetParamRank(EnumParameterType::ATTACK), 0);
}

TEST_F(SkillEffectPhaseTest, APassiveLeavesThePendingEndOfAnAilmentToItsOwnStep) {
  Player(0).AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  Player(0).AnomalyState.TurnsToBlast = 1;
  Player(0).Hp = 1000;
  BattlePassiveSkill& skill = Arena::AddPassive(Player(1), {.kind = EnumBattleEffectPassiveSkillEffect::AVOID_GRANT});
  QuestPlay::Units().StillToAct = {0, 1};
  play->RunTo(BATTLE_PHASE::ANOMALY_DAMAGE);
  Player(1).FiredPassives.push_back({.PassiveSkill = &skill, .EffectBits = 1});
  play->RunTo(BATTLE_PHASE::ACTION_END);
  EXPECT_LT(Player(0).Hp, 1000);
  EXPECT_FALSE(Player(0).AnomalyState.HasAnomaly());
}

TEST_F(SkillEffectPhaseTest, AFormBeginsInAShotOfItsOwnAndEndsWithTheFall) {
  Enemy(0).FormChange = {&Enemy(0), "怒り", 1, CHANGE_TYPE::BEGINS};
  Attack(Player(0), Enemy(0));
  EXPECT_EQ(Enemy(0).FormIndex, 1);
  Enemy(0).Hp = 1;
  Attack(Player(0), Enemy(0));
  EXPECT_FALSE(Enemy(0).HasChangedForm());
}

TEST_F(SkillEffectPhaseTest, NothingThatTheContentsSkillsGiveLastsForever) {
  using enum EnumBattleSkillTarget;
  std::vector<UnitSavedState> fresh = SavedState();
  auto use = [this](BattleActiveSkillBase&& skill) {
    if (skill.Id == "slime_run_away") return;
    for (BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) unit->Hp = 1000;
    if (skill.Effects) skill.Effects->AfterDamageConditionSet = BattleConditionSet("always");
    bool isForFriends = skill.Target == SELF || skill.Target == PLAYER_ONE || skill.Target == PLAYER_ALL;
    Act(Player(0), skill, isForFriends ? Player(0) : Enemy(0));
  };
  for (const auto& row : MasterBattleActiveSkillRider::Instance().Records()) use(BattleActiveSkillRider(row));
  for (const auto& row : MasterBattleActiveSkillTavrin::Instance().Records()) use(BattleActiveSkillTavrin(row));
  for (const auto& row : MasterBattleActiveSkillTag::Instance().Records()) use(BattleActiveSkillTag(row));
  LetEffectsRunOut();
  ExpectNothingLeft(fresh);
}

TEST_F(SkillEffectPhaseTest, WhatPassivesGiveGoesWithThemWhoeverFallsAndRises) {
  using enum EnumBattleEffectPassiveSkillEffect;
  using Condition = EnumBattleConditionType;
  const std::pair<EnumBattleEffectPassiveSkillEffect, std::uint32_t> Kinds[] = {
      {PARAM_UP, Select(EnumParameterType::DEFENSE)},
      {ATTRIBUTE_GUARD_UP, Select(EnumAttribute::FIRE)},
      {ALL_ANOMALY_GUARD_UP, 0},
      {ANOMALY_GUARD_UP, Select(EnumBattleAnomaly::POISON)},
      {ANOMALY_DAMAGE_CUT, Select(EnumBattleAnomaly::BURN)},
      {ALL_ANOMALY_GRANT_RATE_UP, 0},
      {HP_RECOVERED_UP, 0},
      {HP_RECOVER_UP, 0},
      {RANK_UP_EXTENSION, Select(EnumParameterType::SPEED)},
      {AVOID_GRANT, 0}};
  auto turnIs = [](Condition parity) {
    BattleConditionSet set;
    set.Conditions.push_back({.ConditionType = parity});
    return set;
  };
  std::vector<UnitSavedState> fresh = SavedState();
  std::mt19937 random(1);
  auto place = [&random] { return static_cast<int>(random() % 3); };
  for (auto [kind, subject] : Kinds)
    for (bool isOfEnemies : {false, true}) {
      BattlePassiveSkill& skill =
          Arena::AddPassive(isOfEnemies ? Enemy(place()) : Player(place()), {kind, subject, 1000});
      skill.IsActive = false;
      skill.OnConditionSet = turnIs(Condition::BATTLE_TURN_ODD);
      skill.OffConditionSet = turnIs(Condition::BATTLE_TURN_EVEN);
      skill.Effects->Timing = EnumBattleTiming::IMMEDIATELY;
      skill.Effects->AtTimingConditionSet = BattleConditionSet("always");
      skill.Effects->AtTiming.Effects[0].Target = isOfEnemies ? Target::ENEMY_ALL : Target::PLAYER_ALL;
    }
  auto& raise = Arena::AddSkill(Player(0), {.type = EnumBattleSkillType::BUFF_HEAL, .target = Target::PLAYER_ONE});
  AddEffect(raise, {.Kind = RESURRECTION, .Value = 10000});

  for (int turn = 0; turn < 24; ++turn) {
    int fallen = place();
    BaseBattleUnit &victim = Player(fallen), &other = Player((fallen + 1) % 3);
    victim.Hp = 1;
    Attack(Enemy(0), victim);
    if (turn % 2) EndTurn();
    Act(other, raise, victim);
    if (turn % 3) EndTurn();
  }
  for (BaseBattleUnit* unit : QuestPlay::Units().AllUnitList)
    for (auto& skill : unit->PassiveSkillList) skill->OnConditionSet = BattleConditionSet("never");
  PassiveSkillRules::SwitchOffForNextWave(QuestPlay::Units().AllUnitList);
  LetEffectsRunOut();
  ExpectNothingLeft(fresh);
}

}  // namespace
}  // namespace velden
