#include "combat/units/unit_enemy.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "master/battle/active_skills.h"
#include "master/battle/enemy_actions.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

using testing::ElementsAre;

TEST(UnitEnemyTest, AttacksWithTheAttributesOfItsSkills) {
  Stage stage;
  FillTable<MasterBattleActionTable>("Id | Number | IdWeight\nwolf | 1 | a\nwolf | 2 | b");
  FillTable<MasterBattleActionWeight>(
      "Id | Type1:EnumBattleEnemyActionSelectType | Skill1 | Type2:EnumBattleEnemyActionSelectType | Skill2\n"
      "a | RIDER_ACTIVE_SKILL | blaze | ATTACK_ACTIVE_SKILL | なし\n"
      "b | TAVRIN_ACTIVE_SKILL_2 | frost | TAVRIN_ACTIVE_SKILL_1 | hail");
  FillTable<MasterBattleActiveSkillRider>("Id | Attribute\nblaze | 2");
  FillTable<MasterBattleActiveSkillTavrin>("Id | Attribute\nfrost | 5\nhail | 5");
  std::vector<String> names;
  for (EnumAttribute attribute : AttackAttributesOf("wolf")) names.push_back(NameOf(attribute));
  EXPECT_THAT(names, ElementsAre("ICE", "FIRE", "NORMAL"));
  EXPECT_EQ(AttackAttributesOf("nobody").Count(), 0);
  stage.ExpectLog(LogKind::ERROR, "MasterBattleActionTable");
}

}  // namespace
}  // namespace velden
