#include <gtest/gtest.h>

#include "master/arena/arena_quests.h"
#include "master/arena/arena_rewards.h"
#include "master/loading.h"
#include "modes/arena/arena_howto.h"
#include "modes/arena/arena_standings.h"
#include "state/quests_state.h"
#include "state/testing/mode_game.h"
#include "storage/records/help_first_view.h"

namespace velden {
namespace {

class TournamentTest : public testing::Test, protected ModeGame {
 protected:
  TournamentTest() {
    FillTable<MasterQuestBattleArenaNode>(
        "Id | RankingResultStart | PopImagePath4 | RecordSerialNo\nspring | 350 | page | 7\nsummer | 0 | | 8");
    AddNode(state.quests->battleArenaQuestList, "spring");
  }
};

TEST_F(TournamentTest, ThePyramidShowsThePlaceAndTheNextGoal) {
  using League = EnumQuestBattleArenaDifficulty;
  FillTable<MasterQuestBattleArenaRewardGroup>("RewardGroupId | MasterQuestNodeId | QuestDifficulty\ng | spring | 3");
  FillTable<MasterQuestBattleArenaRankingRewardContent>(
      "RewardGroupId | RankUpper | RankLower | RankingClassName\ng | 0 | 100 | S\ng | 100 | 500 | A");
  auto fifth = ArenaPyramidOf("spring", League::HIGHER, 5, 200, /*isFinal=*/false);
  EXPECT_EQ(fifth.MyTopShare, 250u);
  EXPECT_EQ(fifth.TargetTopShare, 100u);
  EXPECT_EQ(fifth.RankClassName, "A");
  EXPECT_EQ(ArenaPyramidOf("spring", League::HIGHER, 5, 200, /*isFinal=*/true).TargetTopShare, 0u);
  auto none = ArenaPyramidOf("spring", League::HIGHER, 0, 200, /*isFinal=*/false);
  EXPECT_EQ(std::tuple(none.PlayerRank, none.MyTopShare, none.RankClassName == ""), std::tuple(0u, 0u, true));
}

TEST_F(TournamentTest, AHowtoPageOpensByItselfOnce) {
  EXPECT_TRUE(HelpFirstView::MarkAsShown("battlearena/77"));
  EXPECT_TRUE(ArenaHowTo::TakeFirstView("spring"));
  for (const char* id : {"spring", "summer", "a tower"}) EXPECT_FALSE(ArenaHowTo::TakeFirstView(id)) << id;
  EXPECT_EQ(LocalSaveManager::Load(HelpFirstView::HelpSaveDataName, LocalSaveManager::SavePath()),
            "[battlearena/77],[battlearena/7]");
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
