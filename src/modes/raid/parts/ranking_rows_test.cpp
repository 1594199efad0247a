#include "modes/raid/parts/ranking_rows.h"

#include <gtest/gtest.h>

#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

TEST(RaidRankingRow, ThePlayerHimselfIsFramedEvenWithAnUnknownTag) {
  Stage stage;
  VeldenState& state = *VeldenManager::state;
  state.userId = state.gameId = "u";
  state._playerName = "<size=99>";
  state.favoriteTag->RiderCategoryId = "unknown";
  auto member = New<CommonRaidGroupMember>(CommonRaidGroupMember{.UserId = "u",
                                                                 .PlayerName = "以前の名前",
                                                                 .RiderCategoryId = "aoi",
                                                                 .TavrinId = "なし",
                                                                 .MasterEmblemId = "star",
                                                                 .Damage = 77,
                                                                 .RegularTagCombatPower = 1234});
  auto* row = Templates::Create<RaidRankingRow>("UI/Parts/Prefab/RaidRankingRow", stage.canvas);
  row->Set({.Member = member, .SortType = 1, .Rank = 4});
  stage.Wait(0.2);
  EXPECT_EQ(stage.TextOf("_powerCountText"), "1234");
  EXPECT_EQ(stage.TextOf("_sortTypeLabel") + stage.TextOf("_sortValueText"), "総与ダメージ77");
  EXPECT_FALSE(stage.TextOf("_playerNameText").Contains("<size"));
  EXPECT_TRUE(stage.IsShown("_focusFrame"));
  for (const char* hidden : {"_profileButton", "_tagThumbnailController", "_likeToggleButton", "_followToggleButton"})
    EXPECT_FALSE(stage.IsShown(hidden)) << hidden;
  EXPECT_EQ(row->Get<CanvasGroup>()->alpha, 1);
  stage.ExpectLog(LogKind::ERROR, "rider unknown");
}

}  // namespace
}  // namespace velden
