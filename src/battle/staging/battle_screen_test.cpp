#include "battle/staging/battle_screen.h"

#include "battle/testing/battle_stage.h"

namespace velden {
namespace {

TEST_F(BattleStage, PlaysAQuestToItsEnd) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  QuestPlay& play = Begin();
  Film("quest", 0.25, [&] { EXPECT_EQ(play.Finish(), BATTLE_PHASE::CLEAR); });
}

}  // namespace
}  // namespace velden
