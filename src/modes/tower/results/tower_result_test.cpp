#include "modes/tower/results/tower_result.h"

#include <gmock/gmock.h>

#include "api/tower/tower.h"
#include "frame/testing/game_stage.h"
#include "master/testing/fill_table.h"
#include "master/tower/towers.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"

namespace velden {
namespace {

using testing::ElementsAre;
using MODE = TowerResult::RESULT_MODE;
using enum TowerResult::Page;

TEST(TowerResultTest, AClearedFloorsStepsFollowTheTowersFloors) {
  World world;
  FillTable<MasterTower>("Id | MasterTowerFloorId\ntower | floors");
  TowerCommon::state->TowerIds.Add("tower");
  auto stepsAt = [](std::uint32_t floor, const char* rows) {
    FillTable<MasterTowerFloor>(rows);
    auto end = New<TowerEndInfo>();
    end->BeforeFloorInfo = New<CommonTowerFloorInfo>(CommonTowerFloorInfo{.Floor = floor - 1});
    end->AfterFloorInfo = New<CommonTowerFloorInfo>(CommonTowerFloorInfo{.Floor = floor});
    auto steps = TowerResult::PagesOf(end, MODE::FLOOR_CLEAR);
    return std::vector(steps.begin(), steps.end());
  };
  constexpr auto Apart = "Id | UnderFloor | UpperFloor | LoopFlag\nfloors | 1 | 150 | 0\nfloors | 151 | 151 | 1";
  constexpr auto Overlapping = "Id | UnderFloor | UpperFloor | LoopFlag\nfloors | 1 | 151 | 0\nfloors | 151 | 151 | 1";
  EXPECT_THAT(stepsAt(120, Apart), ElementsAre(FLOOR, FRIENDS_PROGRESS));
  EXPECT_THAT(stepsAt(151, Apart), ElementsAre(FLOOR, FRIENDS_PROGRESS));
  EXPECT_THAT(stepsAt(151, Overlapping), ElementsAre(FLOOR, NOTHING_MORE));
  constexpr auto WithoutLoop = "Id | UnderFloor | UpperFloor | LoopFlag\nfloors | 1 | 150 | 0";
  EXPECT_THAT(stepsAt(151, WithoutLoop), ElementsAre(FLOOR));
  EXPECT_EQ(TowerResult::PagesOf(nullptr, MODE::REWARD).Count(), 0);
}

TEST(TowerResultTest, DevelopersSeeTheWindowByItself) {
  GameStage stage;
  Templates::ProvideScenes(stage.world);
  stage.world.LoadScene("TowerResult");
  stage.WaitUntil([&] { return stage.IsShown("今回は何も見つかりませんでした"); });
}

}  // namespace
}  // namespace velden
