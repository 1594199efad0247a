// The build-up scene's top menu, and the shows that the screens behind it play.
#include <gmock/gmock.h>

#include "client/testing/buildup_ways.h"
#include "frame/scenes/ex_scene_manager.h"
#include "home/menu/global_menu.h"
#include "roster/build_up/result/levelup_detail.h"
#include "roster/build_up/result/performance.h"
#include "roster/stable/hatching.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;

class BuildupTopRoad : public BuildupWays {};

TEST_F(BuildupTopRoad, ALockedEntryTellsItsCondition) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenBuildup();
  Look("buildup_top");
  EXPECT_FALSE(app->stage.IsShown("_tavrinTransferLockButton"));
  Touch("_observationLockButton");
  WaitFor("OK");
  Look("buildup_locked");
  EXPECT_THAT(app->stage.Texts(), Contains(HasSubstr("をクリアで解放")));
  Touch("OK");

  Touch("_partySkillButton");
  WaitUntil([this] { return !app->stage.IsShown("_breedBuildupButton"); });
  app->stage.Wait(0.5);
  app->stage.PressBack();
  WaitFor("_breedBuildupButton");
  EXPECT_EQ(GlobalMenuController::BackKeyDepth(), 0);
  app->stage.PressBack();
  WaitForScene("Home");
}

TEST_F(BuildupTopRoad, Shows) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenBuildup();
  auto menu = GlobalMenuController::Instance();
  Started s =
      menu->StartTask(BuildupBreedActionController::Perform(BuildupBreedType::LEVELUP, {.riderId = "rider_aoi"}, {}));
  Film("show1", [&] { return s.IsOver(); });
  s = menu->StartTask(
      BuildupBreedActionController::Perform(BuildupBreedType::LIMIT_BREAK, {.tavrinCategoryId = "yoru"}, {}));
  Film("show3", [&] { return s.IsOver(); });
  s = menu->StartTask(TavrinBornBase::Perform("homura"));
  Film("show2", [&] { return s.IsOver(); });
}

}  // namespace
}  // namespace velden
