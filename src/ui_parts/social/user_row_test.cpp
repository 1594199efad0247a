/*
 * Tests a user row on a stage, filled from a raid ranking entry.
 */
#include "ui_parts/social/user_row.h"

#include "api/shared/shared.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "master/riders/riders.h"

namespace velden {
namespace {

TEST(UserRow, ShowsAMemberOfARaidWithoutWayToHisProfile) {
  Stage stage;
  // The name carries a markup tag and the rider's category id is one the master data does not
  // know, so the row has to cope with both.
  auto member = New<CommonRaidDamageRankingSummary>(
      CommonRaidDamageRankingSummary{.UserId = "u",
                                     .PlayerName = "<size=99>",
                                     .RiderCategoryId = "unknown",
                                     .TavrinId = "なし",
                                     .MasterEmblemId = "star",
                                     .Relation = static_cast<std::uint32_t>(EnumRelation::OWN),
                                     .RegularTagCombatPower = 1234});
  auto* row = Templates::Create<Package128Controller>("UI/Parts/Prefab/UserRow", stage.canvas);
  row->SetInfo(member);
  // Lets the row run for a moment before its state is read.
  stage.Wait(0.2);
  EXPECT_EQ(stage.TextOf("_powerCountText"), "1234");
  EXPECT_FALSE(stage.TextOf("_playerNameText").Contains("<size"));
  // For this entry, whose relation is OWN, the row must offer neither button nor toggles, and no
  // picture of the tag.
  for (const char* hidden : {"_btn023", "_tagThumbnailController", "_likeToggleButton", "_followToggleButton"})
    EXPECT_FALSE(stage.IsShown(hidden)) << hidden;
  EXPECT_EQ(row->Get<CanvasGroup>()->alpha, 1);
  // The unknown category must not pass silently: an error that names the id is expected.
  stage.ExpectLog(LogKind::ERROR, "riderCategoryId =unknown");
}

}  // namespace
}  // namespace velden
