// Hits, covers, the targets of effects, and the automatic choice.
#include <gmock/gmock.h>

#include "combat/skills/active_effect.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

class TargetingTest : public testing::Test, protected Arena {
 protected:
  using enum EnumBattleSkillTarget;
  using Kind = EnumBattleEffectActiveSkillEffect;
  using Reach = EnumBattleActiveSkillEffectTarget;

  UnitPlayer &hero = AddPlayer(), &ally = AddPlayer();
  UnitEnemy &left = AddEnemy(), &middle = AddEnemy(), &right = AddEnemy();

  // "3:0 4:0": units, with their attack counts.
  static std::string Spelled(const BattleUnits::Targets& entries) {
    std::string text;
    for (auto& entry : entries) text += Format("{0}{1}:{2}", text.empty() ? "" : " ", entry.UnitNo, entry.HitNo).str();
    return text;
  }
  std::string HitsOf(const ArenaSkill& numbers, int targetNo = 0) {
    hero.ChosenSkill = &AddSkill(hero, numbers);
    hero.ChosenTargetNo = targetNo;
    units.DrawHits(hero, *hero.ChosenSkill);
    return Spelled(hero.Hits);
  }
  static BattleActiveSkillBase& WithEffect(BattleActiveSkillBase& skill, Kind kind, Reach reach = Reach::SKILL_TARGET) {
    if (!skill.Effects) skill.Effects = std::make_unique<SkillSideEffects>();
    skill.Effects->Target = Reach::SET_TARGET;
    auto& effect = skill.Effects->AfterDamage.Effects.emplace_back();
    effect.Kind = kind;
    effect.Target = reach;
    skill.Effects->AfterDamage.ConditionSetList.emplace_back();
    return skill;
  }
  static void LetCover(BaseBattleUnit& coverer, BaseBattleUnit& covered) {
    coverer.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT);
    covered.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = coverer.UnitNo});
  }
  UnitList Selectable(const BattleActiveSkillBase& skill) const { return units.PossibleTargetsOf(hero, skill); }
};

TEST_F(TargetingTest, ACoverTakesTheHitsOfTheOtherSide) {
  LetCover(left, middle);
  EXPECT_EQ(HitsOf({.target = ENEMY_ALL, .hitCount = 2}), "3:0 3:1 5:0 3:2 3:3 5:1");
  EXPECT_EQ(hero.TargetUnitList, (UnitList{&left, &right}));
  EXPECT_EQ(HitsOf({.hitCount = 2}, 4), "3:0 3:1");
  EXPECT_EQ(hero.AimedUnitNo, 4);
  EXPECT_EQ(hero.ChosenTargetNo, 3);
  EXPECT_EQ(HitsOf({.target = ENEMY_AND_PLAYER_ALL}), "0:0 1:0 3:0 5:0");

  LetCover(hero, ally);
  EXPECT_EQ(HitsOf({.target = PLAYER_ONE}, 1), "1:0");
  EXPECT_FALSE(hero.LandsOnCoverer);

  AddPassive(hero, {EnumBattleEffectPassiveSkillEffect::IGNORE_COVER});
  EXPECT_EQ(HitsOf({}, 4), "4:0");
  EXPECT_TRUE(hero.PassesCoverer);
  EXPECT_EQ(hero.IgnoredCovererNo, 3);
}

TEST_F(TargetingTest, WhoeverFallsCoversNobodyAgainstTheNextAttack) {
  middle.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::PASSIVE_COVERED, {.param1 = left.UnitNo});
  EXPECT_EQ(HitsOf({}, 4), "3:0");
  left.Die();
  EXPECT_EQ(HitsOf({}, 4), "4:0");
}

TEST_F(TargetingTest, RandomHitsDrawForEachAttackAmongTheLiving) {
  left.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  DictateDraws({1, 0, 1});
  EXPECT_EQ(HitsOf({.target = ENEMY_RANDOM, .hitCount = 3}), "5:0 4:1 5:2");
  EXPECT_EQ(HitsOf({}, 8), "");
  middle.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  right.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_TRUE(units.DrawPassiveTargets(hero, ENEMY_RANDOM).IsEmpty());
}

TEST_F(TargetingTest, APassiveCoverIsDrawnOnceAndLastsOneAction) {
  right.PassiveCoverList.push_back({"effect", 5000});
  DictateDraws({0.9f});
  EXPECT_EQ(HitsOf({.hitCount = 2}, 3), "3:0 3:1");
  DictateDraws({0.1f});
  EXPECT_EQ(HitsOf({.hitCount = 2}, 3), "5:0 5:1");
  units.EndPassiveCovers();
  EXPECT_FALSE(left.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::PASSIVE_COVERED));
  EXPECT_FALSE(right.PassiveCoverList.at(0).IsActing);

  DictateDraws({0.1f});
  EXPECT_EQ(HitsOf({}, 3), "5:0");
  left.Die();
  units.EndPassiveCovers();
  EXPECT_FALSE(right.PassiveCoverList.at(0).IsActing);
}

TEST_F(TargetingTest, OnlyRevivalsAimAtTheDeadAndCoversAtTheFree) {
  auto& revival = WithEffect(AddSkill(hero, {.target = PLAYER_ONE}), Kind::RESURRECTION_AND_SP_RECOVER);
  auto& cover = WithEffect(AddSkill(hero, {.target = PLAYER_ONE}), Kind::COVER_GRANT);
  EXPECT_EQ(Selectable(cover), UnitList{&ally});
  ally.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_TRUE(Selectable(cover).IsEmpty());
  EXPECT_EQ(Selectable(revival), (UnitList{&hero, &ally}));
  ally.UnitStatus.SetStatusBit(UNIT_STATUS::VANISH);
  EXPECT_EQ(Selectable(revival), UnitList{&hero});
}

TEST_F(TargetingTest, EachEffectMayHaveItsOwnTargets) {
  auto& skill = AddSkill(hero);
  for (Reach reach : {Reach::SELF, Reach::SKILL_TARGET, Reach::ENEMY_ALL}) WithEffect(skill, Kind::SP_RECOVER, reach);
  LetCover(left, middle);
  right.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  auto& targets = units.DrawEffectTargets(hero, skill);
  ASSERT_EQ(Spelled(targets), "0:0 3:0 3:0");
  EXPECT_EQ(targets[2].AimedUnitNo, 4);
  EXPECT_EQ(targets[2].Effect, &skill.Effects->AfterDamage.Effects[2]);

  ally.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  auto& revival = WithEffect(AddSkill(hero), Kind::RESURRECTION_AND_SPEED_RANK_UP, Reach::PLAYER_ALL);
  EXPECT_EQ(Spelled(units.DrawEffectTargets(hero, revival)), "0:0 1:0");
}

TEST_F(TargetingTest, AConditionOfAllEffectsDecidesWhichRecordsTheyLeave) {
  using enum EFFECT_OUTCOME;
  auto& skill = WithEffect(WithEffect(AddSkill(hero), Kind::ANOMALY_GRANT), Kind::SP_RECOVER);
  hero.ChosenSkill = &skill;
  SkillSideEffects& effects = *skill.Effects;
  effects.AfterDamageConditionSet.GuardedActiveEffects = &effects.AfterDamage;
  effects.AfterDamage.Effects[0].Subject = SlotOf(EnumBattleAnomaly::POISON);
  for (auto& set : effects.AfterDamage.ConditionSetList) set.Conditions = {{EnumBattleConditionType::SUCCESS}};
  auto recordsUnder = [&](EnumBattleConditionType condition) {
    effects.AfterDamageConditionSet.Conditions = {{.ConditionType = condition, .Amount = 20000}};
    left.EffectResults.clear();
    units.DrawEffectResults(hero, left, effects, {.AimedUnitNo = 4});
    std::vector<std::pair<EFFECT_OUTCOME, int>> records;
    for (auto& record : left.EffectResults) records.emplace_back(record.Outcome, record.AimedUnitNo);
    return records;
  };
  using testing::ElementsAre, testing::Pair;
  EXPECT_THAT(recordsUnder(EnumBattleConditionType::SUCCESS), ElementsAre(Pair(HIT, 4), Pair(HIT, 4)));
  EXPECT_THAT(recordsUnder(EnumBattleConditionType::FAIL),
              ElementsAre(Pair(CONDITION_FAILED, -1), Pair(CONDITION_FAILED, -1)));
  left.SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT, /*outlastsClearing=*/false, 0, 0, 0, 0, 0);
  EXPECT_THAT(recordsUnder(EnumBattleConditionType::ANOMALY_RATE), ElementsAre(Pair(IMMUNE, 4)));
}

TEST_F(TargetingTest, AutomaticPlayGoesForTheWeakestAndHealsOnlyTheNeedy) {
  auto& heal = AddSkill(hero, {.type = EnumBattleSkillType::HEAL, .target = PLAYER_ONE});
  units.AutoHealMaxHpRatio = 0.5f;
  DictateDraws({2, 0});  // among the unhurt; the declined heal draws too
  EXPECT_EQ(units.DrawTargetToDamage(units.EnemyList, *hero.PlainAttack), &right);
  EXPECT_EQ(units.DrawTargetToHeal(units.PlayerList, heal), nullptr);

  left.Hp = 500;
  middle.Hp = right.Hp = 200;
  EXPECT_EQ(units.DrawTargetToDamage(units.EnemyList, *hero.PlainAttack), &middle);
  ally.Hp = 501;
  EXPECT_EQ(units.DrawTargetToHeal(units.PlayerList, heal), nullptr);
  ally.Hp = 500;
  EXPECT_EQ(units.DrawTargetToHeal(units.PlayerList, heal), &ally);
}

TEST_F(TargetingTest, EnemiesAimTheirCuresByWhatTheseDo) {
  auto targetOf = [&](Kind kind) {
    auto& skill = WithEffect(AddSkill(left, {.type = EnumBattleSkillType::BUFF_HEAL}), kind);
    return units.DrawTarget(units.EnemyList, skill);
  };
  DictateDraws({});
  EXPECT_EQ(targetOf(Kind::ALL_ANOMALY_RECOVER), nullptr);
  EXPECT_EQ(targetOf(Kind::RESURRECTION), nullptr);
  left.Sp = right.Sp = 10;
  EXPECT_EQ(targetOf(Kind::SP_RECOVER), &middle);
  right.AnomalyState.Begin(EnumBattleAnomaly::POISON);
  middle.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  EXPECT_EQ(targetOf(Kind::RESURRECTION), &middle);
  DictateDraws({0});
  EXPECT_EQ(targetOf(Kind::ALL_ANOMALY_RECOVER), &right);

  auto& cure = WithEffect(AddSkill(left, {.type = EnumBattleSkillType::HEAL}), Kind::ALL_ANOMALY_RECOVER);
  DictateDraws({0});
  EXPECT_EQ(units.DrawTargetToCure(units.EnemyList, cure), &right);
}

TEST_F(TargetingTest, AutomaticPlayRevivesBeforeItHealsAndHealsBeforeItAttacks) {
  using Type = EnumBattleSkillType;
  auto& slash = AddSkill(hero, {.sp = 30});
  auto& heal = AddSkill(hero, {.type = Type::HEAL, .target = PLAYER_ONE, .sp = 20});
  auto& revive = WithEffect(AddSkill(hero, {.type = Type::BUFF_HEAL, .target = PLAYER_ONE}), Kind::RESURRECTION);
  auto expectChoice = [&](AUTO_TYPE type, const BattleActiveSkillBase& skill, const BaseBattleUnit& target) {
    EXPECT_EQ(hero.DrawAction(type), &target);
    EXPECT_EQ(hero.ChosenSkill, &skill);
  };
  units.AutoHealMaxHpRatio = 0.5f;
  hero.Sp = 30;
  hero.Hp = middle.Hp = 100;
  ally.UnitStatus.SetStatusBit(UNIT_STATUS::DEAD);
  expectChoice(AUTO_TYPE::AUTO_ATTACK, *hero.PlainAttack, middle);
  expectChoice(AUTO_TYPE::AUTO_SKILL, revive, ally);
  ally.UnitStatus.RemoveStatusBit(UNIT_STATUS::DEAD);
  expectChoice(AUTO_TYPE::AUTO_SKILL, heal, hero);
  hero.Hp = 900;
  expectChoice(AUTO_TYPE::AUTO_SKILL, slash, middle);
}

TEST_F(TargetingTest, EffectsBeforeDamageNeedTheirConditionAndAreJudgedOnTheAttacker) {
  hero.ChosenSkill = &WithEffect(AddSkill(hero), Kind::SP_RECOVER);
  SkillSideEffects& effects = *hero.ChosenSkill->Effects;
  effects.BeforeDamage.Effects.push_back(
      {.Kind = EnumBattleEffectBeforeDamageActiveSkillEffect::DAMAGE_UP, .Value = 5000});
  left.SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::ZOMBIE);  // it would refuse the effect
  auto damageUpWith = [&](EnumBattleConditionBeforeDamageType condition) {
    effects.BeforeDamageConditionSet.Conditions = {{condition}};
    units.GrantActiveEffectsBeforeDamage(hero, left);
    return hero.CombatRates.GetRate(COMBAT_RATE::DAMAGE_DEALT);
  };
  EXPECT_EQ(damageUpWith(EnumBattleConditionBeforeDamageType::FAIL), 0);
  EXPECT_EQ(damageUpWith(EnumBattleConditionBeforeDamageType::SUCCESS), 0.5f);
}

}  // namespace
}  // namespace velden
