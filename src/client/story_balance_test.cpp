// The story can be won by a new player who spends what it gives on levels, and lets the battles run by themselves.
#include <gtest/gtest.h>

#include "battle/testing/quest_play.h"
#include "master/quests/quest_families.h"

namespace velden {
namespace {

TEST(StoryBalance, Probe) {
  ContentGame game;
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  for (auto& chapter : story.GetNodes())
    for (auto& quest : story.GetQuestsOfNode(chapter->Id)) {
      if (quest->QuestType != EnumQuestType::BATTLE || quest->QuestDifficulty != EnumQuestDifficulty::NORMAL) continue;
      for (int tags : {2, 3}) {
        printf("%s %d:", quest->Id.str().c_str(), tags);
        for (std::uint32_t level : {1, 3, 5, 7, 10, 15, 20}) {
          std::vector<PlayTag> party{{"rider_aoi", "★3_homura", level}, {"rider_ren", "★3_shizuku", level}, {"rider_suzu", "★4_hayate", level}};
          party.resize(tags);
          int wins = 0;
          for (int seed = 1; seed <= 10; ++seed) {
            game.SetParty(party);
            game.SetQuest(quest->Category, quest->Id);
            wins += QuestPlay(game, {.seed = seed}).Finish() == BATTLE_PHASE::CLEAR;
          }
          printf(" L%u=%d", level, wins);
        }
        printf("\n");
      }
    }
}

}  // namespace
}  // namespace velden
