#include <gtest/gtest.h>

#include "api/ranking/combat_power.h"
#include "api/shared/other_player.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "players/ranking/parts/ranking_row.h"
#include "players/rows/user_row.h"
#include "state/relations.h"

namespace velden {
namespace {

// This client's tables don't know yet what a newer client has given a player.
TEST(PlayerRows, ShowAsMuchAsTheTablesKnow) {
  Stage stage;
  FillFromContent<MasterRiderCategory, MasterTavrin, MasterTavrinCategory, MasterItemEmblem>();
  const struct {
    const char *rider, *emblem;
    bool isRankedTagShown, isUserTagShown, hasProfile;
  } cases[] = {{"aoi", "storm_rider", true, true, true},
               {"aoi", "not_yet_known", true, true, false},
               {"aoi", "なし", false, true, false},
               {"not_yet_known", "storm_rider", false, false, false},
               {"なし", "", false, false, false}};
  for (auto& [rider, emblem, isRankedTagShown, isUserTagShown, hasProfile] : cases) {
    SCOPED_TRACE(std::string(rider) + " " + emblem);
    String tavrin = MasterTavrin::Instance().Records()[0]->Id;
    auto* ranked = Templates::Create<PowerRankingRow>("UI/Parts/Prefab/PowerRankingRow", stage.canvas);
    ranked->Set({.player = New<CommonCombatPowerRankingInfo>(CommonCombatPowerRankingInfo{
                     .UserId = "u", .RiderCategoryId = rider, .TavrinId = tavrin, .MasterEmblemId = emblem})},
                /*isAboveList=*/false, /*hasProfile=*/true);
    auto* user = Templates::Create<UserRow>("UI/Parts/Prefab/UserRow", stage.canvas);
    user->Set({.OtherUser = New<CommonOtherSummary>(CommonOtherSummary{
                   .UserId = "u", .RiderCategoryId = rider, .TavrinId = tavrin, .MasterEmblemId = emblem}),
               .HasProfileButton = true});
    auto isShown = [](Component& row, const char* part) { return row.gameObject().FindDeep(part)->activeSelf(); };
    EXPECT_EQ(isShown(*ranked, "_tagThumbnailController"), isRankedTagShown);
    EXPECT_EQ(isShown(*user, "_tagThumbnailController"), isUserTagShown);
    EXPECT_EQ(isShown(*ranked, "_profileButton"), hasProfile);
    EXPECT_EQ(isShown(*user, "_profileButton"), hasProfile);
  }
  stage.ExpectLog(LogKind::ERROR, "rider not_yet_known");
}

TEST(PlayerRows, KnowWhatIsLearntOfTheirPlayerElsewhere) {
  Stage stage;
  FillFromContent<MasterRiderCategory, MasterTavrin, MasterTavrinCategory, MasterItemEmblem>();
  auto* row = Templates::Create<UserRow>("UI/Parts/Prefab/UserRow", stage.canvas);
  auto isFollowed = [&] {
    return row->gameObject().FindDeep("_followToggleButton")->GetInChildren<Toggle>()[0]->IsOn();
  };
  auto player = New<CommonOtherSummary>(CommonOtherSummary{
      .UserId = "u", .RiderCategoryId = "aoi", .TavrinId = MasterTavrin::Instance().Records()[0]->Id});
  row->Set({.OtherUser = player});
  EXPECT_FALSE(isFollowed());
  Relations::Learn("u", EnumRelation::PAIR);
  EXPECT_TRUE(isFollowed());
  row->Set({.OtherUser = player});  // whose record is older
  EXPECT_TRUE(isFollowed());
}

}  // namespace
}  // namespace velden
