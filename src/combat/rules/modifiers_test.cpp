// What quest rules and tower blessings add up to.
#include "combat/rules/battle_quest_rules.h"
#include "combat/rules/battle_tower_blessings.h"
#include "combat/testing/arena.h"
#include "master/battle/enemy_actions.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_rules.h"
#include "master/riders/riders.h"
#include "state/testing/quest_game.h"

namespace velden {
namespace {

class ModifiersTest : public QuestGame {
 protected:
  using Rule = EnumQuestRuleEffectType;
  using Side = EnumQuestRuleTarget;
  using Blessing = EnumTowerBlessEffect;
  static constexpr bool Player = true, Enemy = false;

  BattleQuestRules rules{&*quest};
  BattleTowerBlessings blessings{&*quest};

  void AddRule(Rule kind, int value, Side side) {
    auto rule = New<BattleRule>("", New<MasterQuestRuleEffectRecord>(), New<MasterQuestRuleTargetRecord>());
    rule->EffectRow->EffectType = SlotOf(kind);
    rule->EffectRow->EffectDirection = value < 0 ? 2 : 1;
    rule->EffectRow->EffectValue = std::abs(value);
    rule->TargetRow->Target = SlotOf(side);
    quest->CurrentRules.Add(rule);
    rules.SumUpRules();
  }
  void AddBlessing(Blessing kind, std::uint32_t value, EnumTowerBlessTarget target = EnumTowerBlessTarget::ALLY) {
    auto row = New<MasterItemTowerBlessRecord>();
    row->Effect = SlotOf(kind);
    row->Value = value;
    row->Target = SlotOf(target);
    quest->CurrentBlessings.Add(New<BattleBlessing>(row));
    blessings.SumUpBlessings();
  }
  template <class Table, class Kind>
  static std::vector<std::string> UnusedKinds(std::uint32_t Table::Record::* column, Kind first) {
    FillFromContent<Table>();
    std::vector<std::string> unused;
    for (auto kind = SlotOf(first); kind < SlotOf(Kind::MAX); ++kind)
      if (!Table::Instance().FirstWhere([&](auto& row) { return row.*column == kind; }))
        unused.push_back(NameOf(static_cast<Kind>(kind)).str());
    return unused;
  }
};

TEST_F(ModifiersTest, RulesAddUpForTheirSideButTheLastHealRateWins) {
  AddRule(Rule::FIRE_DAMAGE, 1000, Side::ALL);
  AddRule(Rule::FIRE_DAMAGE, -500, Side::PLAYER);
  AddRule(Rule::CURE_SKILL_AMOUNT, 2000, Side::ALL);
  AddRule(Rule::CURE_SKILL_AMOUNT, -1000, Side::PLAYER);
  AddRule(Rule::SLEEP_PROB, 2500, Side::ENEMY);
  AddRule(Rule::ALL_SP, 3, Side::ENEMY);
  AddRule(Rule::RIDER_SP, -2, Side::ALL);
  AddRule(Rule::MAX, 1, Side::ALL);
  EXPECT_EQ(rules.AttributeBonus(EnumAttribute::FIRE, Player), 0.1f - 0.05f);
  EXPECT_EQ(rules.AttributeBonus(EnumAttribute::FIRE, Enemy), 0.1f);
  EXPECT_EQ(rules.AttributeBonus(static_cast<EnumAttribute>(99), Enemy), 0);
  EXPECT_EQ(rules.HealBonus(Player), -0.1f);
  EXPECT_EQ(rules.HealBonus(Enemy), 0.2f);
  EXPECT_EQ(rules.AnomalyBonus(EnumBattleAnomaly::SLEEP, Enemy), 0.25f);
  EXPECT_EQ(rules.AnomalyBonus(EnumBattleAnomaly::SLEEP, Player), 0);
  EXPECT_EQ(rules.SpCostChange(ACTIVE_SKILL_CATEGORY::NONE, /*isInPoints=*/true), 0);
  EXPECT_EQ(rules.SpCostChange(ACTIVE_SKILL_CATEGORY::RIDER, /*isInPoints=*/true), -2);
  EXPECT_EQ(rules.SpCostChange(ACTIVE_SKILL_CATEGORY::RIDER, /*isInPoints=*/false), 0);
}

TEST_F(ModifiersTest, OnlyTheFirstOfTheMemoryStonesRulesOrBlessingsCounts) {
  AddRule(Rule::MEMORY_STONE, 2, Side::ENEMY);
  AddRule(Rule::MEMORY_STONE, 1, Side::PLAYER);
  EXPECT_EQ(rules.FirstValueOf(Rule::MEMORY_STONE, Player), 0);
  EXPECT_EQ(rules.FirstValueOf(Rule::MEMORY_STONE, Enemy), 2);
  AddBlessing(Blessing::MEMORY_STONE, 1);
  AddBlessing(Blessing::MEMORY_STONE, 1);
  EXPECT_EQ(blessings.FirstValueOf(Blessing::MEMORY_STONE, Player), 1);
}

TEST_F(ModifiersTest, BlessingsStackAndReachOnlyThePlayersSide) {
  for (int stack = 0; stack < 2; ++stack) {
    AddBlessing(Blessing::ATTACK_DAMAGE, 1000);
    AddBlessing(Blessing::RECOVERY_OF_RECOVERY, 2500);
  }
  AddBlessing(Blessing::RECOVERY_TYPE_DAMAGE, 5000);
  AddBlessing(Blessing::ATTACK_DAMAGE, 1000, EnumTowerBlessTarget::PROGRESS);
  EXPECT_EQ(blessings.AttackBonus(Player), 0.2f);
  EXPECT_EQ(blessings.AttackBonus(Enemy), 0);
  EXPECT_EQ(blessings.HealBonus(Player), 0.5f);
  EXPECT_EQ(blessings.RoleBonus(EnumRoleType::HEAL, Player), 0.5f);
}

// Each addend is a power of two, so the sum tells which of them were counted.
TEST_F(ModifiersTest, EachReachesDamageAndHealsButRangesNoSlipDamage) {
  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
  hero.RiderPerson = New<MasterRiderCategoryRecord>();
  hero.RiderRoleType = EnumRoleType::ATTACK;
  hero.TavrinRoleType = EnumRoleType::HEAL;
  quest->DamageBonusRate = 10000;
  AddBlessing(Blessing::ATTACK_DAMAGE, 20000);
  AddBlessing(Blessing::ATTACK_TYPE_DAMAGE, 40000);
  AddBlessing(Blessing::RECOVERY_TYPE_DAMAGE, 80000);
  AddBlessing(Blessing::LONG_DISTANCE_DAMAGE, 160000);
  AddRule(Rule::LONG_ATTACK_DAMAGE, 320000, Side::ALL);
  AddRule(Rule::FIRE_DAMAGE, 10000, Side::ALL);
  AddBlessing(Blessing::FIRE_DAMAGE, 20000);
  AddRule(Rule::CURE_SKILL_AMOUNT, 10000, Side::ALL);
  AddBlessing(Blessing::RECOVERY_OF_RECOVERY, 20000);
  arena.battle.quest = &*quest;
  arena.battle.questRules = rules;
  arena.battle.towerBlessings = blessings;
  auto sumsOf = [](const BaseBattleUnit& unit, const BaseBattleUnit& target, bool isSlipDamage) {
    auto side = AttackSide::Of(
        unit, target,
        {.attribute = EnumAttribute::FIRE, .range = EnumBattleSkillRange::LONG, .isSlipDamage = isSlipDamage});
    return std::array{side.damageUp, side.attributeDamageUp, side.healGivenUp};
  };
  EXPECT_THAT(sumsOf(hero, wolf, /*isSlipDamage=*/false), testing::ElementsAre(63, 3, 3));
  EXPECT_THAT(sumsOf(hero, wolf, /*isSlipDamage=*/true), testing::ElementsAre(15, 3, 0));
  EXPECT_THAT(sumsOf(wolf, hero, /*isSlipDamage=*/false), testing::ElementsAre(32, 1, 1));
}

TEST_F(ModifiersTest, TheContentUsesEveryRuleBlessingAndEnemyConditionThatDoesSomething) {
  EXPECT_THAT(UnusedKinds<MasterQuestRuleEffect>(&MasterQuestRuleEffectRecord::EffectType, Rule::MEMORY_STONE),
              testing::IsEmpty());
  EXPECT_THAT(UnusedKinds<MasterItemTowerBless>(&MasterItemTowerBlessRecord::Effect, Blessing::MEMORY_STONE),
              testing::IsEmpty());
  EXPECT_THAT(UnusedKinds<MasterBattleActionCondition>(&MasterBattleActionConditionRecord::IdConditionType,
                                                       EnumBattleConditionActionTableType::SUCCESS),
              testing::Each(testing::EndsWith("_SP")));
}

}  // namespace
}  // namespace velden
