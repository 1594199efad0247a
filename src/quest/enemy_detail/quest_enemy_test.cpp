#include "quest/enemy_detail/quest_enemy.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "master/battle/resistances.h"
#include "master/enums/characters.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

TEST(QuestEnemyTest, ItsWeaknessIsTheFirstAttributeThatHurtsMost) {
  using enum EnumAttribute;
  World world;
  FillTable<MasterBattleAttributeResistance>("Id | Rate\nlow | 5000\neven | 10000\nbarely | 10001\nweak | 15000");
  const std::pair<std::array<String, 5>, EnumAttribute> cases[] = {
      {{"weak", "weak", "low", "even", "barely"}, FIRE},
      {{"barely", "low", "even", "weak", "weak"}, ICE},
      {{"even", "even", "even", "even", "barely"}, DRAGON},
      {{"even", "low", "even", "low", "even"}, NONE},
  };
  for (auto& [resistances, expected] : cases) {
    QuestEnemy enemy(0, "", 0);
    enemy.record.emplace().AttributeResistanceIds = resistances;
    auto weakness = enemy.GetWeaknessInfo();
    EXPECT_EQ(weakness.Count() ? weakness[0] : NONE, expected);
  }
}

}  // namespace
}  // namespace velden
