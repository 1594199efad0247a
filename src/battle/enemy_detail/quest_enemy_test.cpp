#include "battle/enemy_detail/quest_enemy.h"

#include <gmock/gmock.h>

#include "battle/trial/play_setup.h"
#include "engine/objects/world.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/battle/resistances.h"
#include "master/enums/characters.h"
#include "master/enums/quests.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"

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
    auto weakness = enemy.MainWeakness();
    EXPECT_EQ(weakness.Count() ? weakness[0] : NONE, expected);
  }
}

TEST(QuestEnemyTest, SomeEnemyHasTheWeakPointThatAMissionAsksFor) {
  World world;
  FillAllFromContent();
  auto hasWeakPoint = [](const QuestRow& quest) {
    for (auto& wave : MasterBattleBlockSet::Instance().GetList(quest.MasterBattleBlockSetId)) {
      auto party = MasterBattleEnemyParty::Instance().Get(MasterBattleBlock::Instance().Get(wave.Block)->EnemyParty);
      for (auto& slot : SlotsOf(*party))
        if (QuestEnemy(slot.type, slot.id, 0).MainWeakness().Count()) return true;
    }
    return false;
  };
  int asked = 0;
  for (auto& [category, id] : PlaySetup::AllBattleQuests()) {
    const QuestFamily& family = QuestFamily::Of(category);
    auto quest = family.GetQuest(id);
    for (auto& missionId : quest->MasterQuestMissionIds) {
      auto mission = family.GetMission(missionId);
      if (!mission ||
          static_cast<EnumQuestMissionType>(mission->MissionType) != EnumQuestMissionType::WEAKPOINT_ATTRIBUTE)
        continue;
      ++asked;
      EXPECT_TRUE(hasWeakPoint(*quest)) << id.view();
    }
  }
  EXPECT_GT(asked, 0);
}

}  // namespace
}  // namespace velden
