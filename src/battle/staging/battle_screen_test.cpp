#include "battle/staging/battle_screen.h"

#include "battle/testing/battle_stage.h"

namespace velden {
namespace {

TEST_F(BattleStage, PlaysAQuestToItsEnd) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  EXPECT_EQ(Begin().Finish(), BATTLE_PHASE::CLEAR);
}

}  // namespace
}  // namespace velden
