// The build-up scene: its top menu, the entries that other scenes ask for, and the way from a rider to a level-up.
#include <gmock/gmock.h>

#include "client/testing/crowd.h"
#include "client/testing/step_ways.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/views/sorting/rider_sorts.h"
#include "sandbox/player/roster.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

class BuildupTopRoad : public StepWays {
 protected:
  void JumpTo(ScenePage entry, const char* detail = "") {
    LoadScene(nullptr, "Buildup", {.page = entry, .selected = detail, .isInHistory = true});
    app->stage.Wait(0.5);
  }
  void LockObservation() {  // the seasoned player hasn't cleared its quest yet
    app->server.game.Change([](SandboxPlayer& player) {
      player.quests.RemoveAll([](auto& quest) { return quest->id == "第1章_シナリオクエスト_第三話"; });
    });
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
};

TEST_F(BuildupTopRoad, ALockedEntryTellsItsConditionAndAnOpenOneComesBack) {
  StartAs(SeasonedPlayer);
  LockObservation();
  ArriveAtHome();
  OpenBuildup();
  Look("buildup_top");
  Touch("_observationLockButton");
  WaitFor("OK");
  Look("buildup_locked");
  EXPECT_THAT(Texts(), Contains(HasSubstr("クリアすると解放")));
  Touch("OK");

  Touch("_tavrinTransferButton");
  WaitFor("_sortButton");
  EXPECT_FALSE(app->stage.IsShown("_breedBuildupButton"));
  app->stage.PressBack();
  WaitFor("_breedBuildupButton");
  EXPECT_EQ(OpenList::Names(), "");
  app->stage.PressBack();
  WaitForScene("Home");
}

TEST_F(BuildupTopRoad, AnotherSceneAsksForAnEntry) {
  using enum ScenePage;
  StartAs(SeasonedPlayer);
  LockObservation();
  ArriveAtHome();
  JumpTo(BUILDUP_OBSERVATION);
  WaitFor("_breedBuildupButton");

  JumpTo(BUILDUP_TAVRIN_TRANSFER);
  WaitFor("_sortButton");
  EXPECT_THAT(Texts(), Contains("タヴリンを譲り渡すライダーを選択してください"));

  JumpTo(BUILDUP_LEVELS, "rider_gaku");
  WaitUntil([this] { return IsTouchable("決定") || IsTouchable("_stableButton"); });
  EXPECT_THAT(Texts(), Contains(HasSubstr("ガク")));
}

TEST_F(BuildupTopRoad, ALevelUpShowsPowerSkillsAndBlessingAndThenTheNewLevel) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    sandbox::RiderOf(player, "rider_aoi").maxLevel = 50;
    sandbox::RiderOf(player, "rider_suzu").level = 50;  // of the same city
    for (const char* other : {"rider_dan", "rider_gaku"}) sandbox::RiderOf(player, other).level = 1;
    player.bestPower = 0;
  });
  ArriveAtHome();
  OpenLevelBuildupOf("アオイ");
  EXPECT_TRUE(IsTouchable("決定")) << "the rider who was chosen in the list";
  TouchSlot(3);
  Look("buildup_target_tavrin");
  EXPECT_THAT(Texts(), Contains(HasSubstr("はやまる")));
  Touch("_riderThumbnailController");
  Look("buildup_target_rider");
  Touch("決定");

  TouchStep(50);
  Touch("強化する");
  Touch("_okButton");
  Film("levelup", [this] { return app->stage.IsShown("_afterPowerText"); });
  app->stage.Wait(0.5);
  EXPECT_THAT(Texts(), Contains("レベルアップ！"));
  EXPECT_EQ(app->stage.TextOf("_afterPowerText"), ToText(app->server.game.player.bestPower));
  String open = OpenList::Names();
  app->stage.PressBack();
  Touch("_staging");  // the result can't be skipped
  app->stage.Wait(0.5);
  EXPECT_TRUE(app->stage.IsShown("_afterPowerText"));
  EXPECT_EQ(OpenList::Names(), open);

  const std::pair<const char*, const char*> modals[] = {{"ライダー技修得", "levelup_skills"},
                                                        {"ライダー特性修得", "levelup_passives"},
                                                        {"加護レベルアップ", "levelup_blessing"}};
  for (auto [title, look] : modals) {
    WaitUntil([&, title = title] { return std::ranges::count(Texts(), title) > 0; });
    Look(look);
    if (look == modals[2].second) EXPECT_THAT(Texts(), IsSupersetOf({"加護Lv.3", "加護Lv.4", "+60", "+80"}));
    Touch("閉じる");
  }
  WaitUntil([this] { return IsTouchable("OK") || IsTouchable("_itemTableController"); });
  if (IsTouchable("OK")) Touch("OK");
  WaitForSteps();
  app->stage.PressBack();
  WaitFor("_stableButton");
  Look("buildup_target_raised");
  EXPECT_THAT(Texts(), IsSupersetOf({"Lv.50", "Lv.50/50"}));
  EXPECT_TRUE(IsTouchable("決定"));
}

TEST_F(BuildupTopRoad, WhoWasRaisedIsStillInSight) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  SandboxPlayer& player = app->server.game.player;
  AddCrowd(player);
  for (auto& rider : player.riders) rider->level = rider->maxLevel = 40;
  auto& gaku = sandbox::RiderOf(player, "rider_gaku");
  gaku.level = 1;
  gaku.maxLevel = 50;
  ShowRosterToClient(player);

  SortedRiders riders(SortedRiders::Use::BUILD_UP);
  riders.SaveSortAndFilter(SortType::SORT_LEVEL, riders.GetFilterList());
  OpenBuildupEntry("_breedBuildupButton");
  WaitFor("_sortButton");
  auto& grid = GridNamed("_riderThumbnailListController");
  grid.ScrollTo(CrowdRiderCount - 1);
  WaitUntil([&] { return grid.IsLoaded(); });
  app->stage.Tap(*grid.ThumbnailAt(CrowdRiderCount - 1));
  Touch("決定");
  WaitFor("_stableButton");
  Touch("決定");
  TouchStep(50);
  Raise("強化する");
  app->stage.PressBack();
  WaitFor("_stableButton");
  app->stage.PressBack();
  WaitFor("_sortButton");
  EXPECT_TRUE(grid.ThumbnailAt(0) && grid.ThumbnailAt(0)->IsFocused) << "he was the last, and is the first";
}

}  // namespace
}  // namespace velden
