#include "master/quests/quest_families.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "master/loading.h"
#include "master/quests/quest_rows.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class QuestFamilyTest : public testing::Test {
 protected:
  QuestFamilyTest() { FillAllFromContent(); }
  World world;
};

TEST_F(QuestFamilyTest, EveryFamilyLeadsFromItsNodesToItsMissionsAndRewards) {
  for (std::uint32_t category = 1; category <= 7; ++category) {
    const QuestFamily& family = QuestFamily::Of(category);
    int battles = 0, drops = 0;
    for (auto& node : family.GetNodes()) {
      EXPECT_EQ(bool(family.GetNodeGroup(node->MasterQuestNodeGroupId)), node->MasterQuestNodeGroupId != "なし");
      for (auto& quest : family.GetQuestsOfNode(node->Id)) {
        SCOPED_TRACE(quest->Id.str());
        EXPECT_EQ(family.GetQuest(quest->Id)->MasterQuestNodeId, node->Id);
        for (auto& id : quest->MasterQuestMissionIds) EXPECT_EQ(bool(family.GetMission(id)), id != "なし");
        if (auto rewards = family.GetMissionReward(quest->MasterQuestMissionRewardId))
          EXPECT_GT(family.FixedRewards(rewards->MasterQuestMissionRewardIds[2]).Count(), 0);
        for (auto& id : family.DropTablesOf(quest->MasterRewardRandomGroupId1))
          drops += family.PossibleDrops(id).Count();
        battles += quest->QuestType == EnumQuestType::BATTLE;
      }
    }
    EXPECT_GT(battles, 0) << category;
    EXPECT_GT(drops, 0) << category;
  }
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

TEST_F(QuestFamilyTest, OnlyAnUnknownIdIsReported) {
  EXPECT_FALSE(QuestFamily::Of(99u).GetQuest("kazami_story_2"));
  EXPECT_FALSE(QuestFamily::Of(EnumQuestCategory::EVENT_QUEST).GetQuest("なし"));
  EXPECT_FALSE(QuestFamily::Of(EnumQuestCategory::DAILY_QUEST).HasQuest("kazami_story_2"));
  EXPECT_FALSE(*MasterLoading::hasErrors);
  EXPECT_FALSE(QuestFamily::Of(EnumQuestCategory::DAILY_QUEST).GetQuest("kazami_story_2"));
  EXPECT_TRUE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
