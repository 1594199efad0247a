#include "roster/views/total_power_ribbon.h"

#include <gtest/gtest.h>

#include "frame/testing/game_stage.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/local_save_manager.h"

namespace velden {

namespace {

TEST(TotalPowerRibbon, NotesOnlyARecordAndGoesByItself) {
  GameStage stage;
  std::filesystem::create_directories(LocalSaveManager::SavePath().str());
  for (std::uint32_t after : {12900u, 11000u, 13075u}) {
    auto modal = TotalPowerRibbon::Open(stage.canvas, 12340, after, 13075);
    stage.Wait(1);
    bool isRecord = after == 13075;
    EXPECT_EQ(stage.IsShown("_recordObject"), isRecord);
    EXPECT_EQ(stage.IsShown("_downArrowObject"), after < 12340);
    EXPECT_EQ(LoadLocal<TotalCombatPowerLocalData>()->highestShownPower, isRecord ? after : 0);
    auto& animation = stage.Get<Animator>("modalAnimation");
    animation.speed = 0;  // a look waits until nothing moves
    if (isRecord) stage.Look("total_power_modal");
    animation.speed = 1;
    stage.WaitUntil([&] { return !modal; });
  }
}

}  // namespace

}  // namespace velden
