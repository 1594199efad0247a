#include "combat/skills/active_skill.h"

#include <gmock/gmock.h>

#include "combat/skills/active_effect.h"
#include "combat/testing/arena.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

TEST(ActiveSkill, DoesWithoutTheRowsThatAreMissing) {
  Arena arena;
  BattleActiveSkillTavrin skill({.DisplayName = "技",
                                 .SkillTypeSub = 2,
                                 .HitAndCriticalId = "lost",
                                 .ActiveEffectSet = "lost",
                                 .TavrinMotion = "lost"},
                                EnumBattleSkillLabel::GOLD_LIMIT_BREAK, 2, 1);
  EXPECT_EQ(skill.HitAndCriticalText, String("命中率と会心率の設定がおかしいです。"));
  EXPECT_FALSE(skill.Effects);
  EXPECT_EQ(skill.Motion, String(""));
  EXPECT_EQ(skill.ActiveSkillType, ACTIVE_SKILL_TYPE::MONSTER3);
  EXPECT_EQ(skill.SkillRange, EnumBattleSkillRange::SHORT) << "its main type has become DAMAGE";
  EXPECT_THAT(arena.complaints, Contains("技のTargetに NONE が指定されました。ENEMY_ONEに変更します。"));
  EXPECT_THAT(arena.complaints, Contains("MasterBattleTavrinMotionRecord の読み込み失敗 : lost"));
}

TEST(ActiveSkill, EffectsAndTheirConditionsStaySideBySide) {
  Arena arena;
  FillTable<MasterBattleConditionPackage>(
      "Id | ConditionType:EnumBattleConditionType | Amount\n"
      "half | RATE | 5000\nturns | RELEASE_TURN | 2\nturns | RELEASE_TURN | 3");
  FillTable<MasterBattleActiveEffectPackage>(
      "Id | ActiveSkillEffect | ReleaseConditionSet\nguard | 1 | turns\nwince | 2 | half");
  FillTable<MasterBattleActiveEffectSet>(
      "Id | Number | Package | ConditionSet | TargetType\n"
      "set | 1 | なし | turns | 0\nset | 2 | lost | turns | 0\nset | 3 | guard | half | 5\nset | 4 | wince | lost | 0");
  SkillSideEffects effects({.PackageId = "set", .ConditionSet = "half", .BeforeDamageSetId = "lost"});
  const auto& listed = effects.AfterDamage.Effects;
  const auto& guards = effects.AfterDamage.ConditionSetList;
  ASSERT_EQ(listed.size(), 2u);
  ASSERT_EQ(guards.size(), 2u);
  EXPECT_EQ(guards[0].Conditions.at(0).Amount, 5000u);
  EXPECT_EQ(guards[0].GuardedActiveEffects, &effects.AfterDamage);
  EXPECT_TRUE(guards[1].Conditions.empty());
  EXPECT_EQ(listed[0].TurnsItLasts(), 3);
  EXPECT_EQ(listed[1].TurnsItLasts(), -1);
  EXPECT_EQ(listed[0].Target, EnumBattleActiveSkillEffectTarget::PLAYER_ONE);
  EXPECT_THAT(arena.complaints, Contains(HasSubstr("MasterBattleActiveEffectBeforeDamageSetRecord KeyNotFound")));
}

TEST(ActiveSkill, CostsAreRoundedToATenthAndThenDown) {
  Arena arena;
  UnitPlayer& hero = arena.AddPlayer();
  UnitEnemy& wolf = arena.AddEnemy();
  BattleActiveSkillBase& skill = Arena::AddSkill(hero, {.sp = 30});
  const struct {
    int cut;
    float rate, value;
    std::uint32_t cost;
  } cases[] = {{1000, 0.05f, 0, 28}, {10, 0, 0, 30},       {20, 0, 0, 29},
               {15000, 0, 0, 0},     {15000, 0.5f, 2, 17}, {0, 0, -40, 0}};
  for (auto [cut, rate, value, cost] : cases) {
    hero.SkillParams.Init();
    hero.SkillParams.AddAccessoryValue(SKILL_PARAM::USE_SP_DOWN, cut);
    skill.QuestRuleSpRate = rate;
    skill.TowerBlessSpPoints = value;
    EXPECT_EQ(skill.SpCostFor(&hero), cost) << cut;
    EXPECT_EQ(skill.SpCostFor(&wolf), 30u);
  }
}

TEST(ActiveSkill, ACooldownLastsAsLongAfterAResume) {
  BattleActiveSkillBase used, resumed, unlimited;
  used.InitCooldown(2);
  resumed.InitCooldown(2);
  unlimited.InitCooldown(0);
  used.StartCooldown();
  resumed.RestoreCooldown(used.CooldownLeft);
  for (int turn = 2; turn <= 4; ++turn) {
    resumed.CoolDown();
    EXPECT_EQ(resumed.IsCooledDown(), turn == 4);
  }
  unlimited.StartCooldown();
  unlimited.RestoreCooldown(5);
  unlimited.CountUse();
  EXPECT_FALSE(unlimited.HasCooldown() || unlimited.HasUseLimit());
}

}  // namespace
}  // namespace velden
