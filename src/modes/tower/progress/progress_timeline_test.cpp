#include "modes/tower/progress/progress_timeline.h"

#include <gtest/gtest.h>

#include "api/shared/item.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "engine/testing/album.h"
#include "engine/ui/canvas.h"
#include "engine/ui/player_text.h"
#include "frame/testing/game_stage.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "modes/tower/climb/climb_screen.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using enum EnumTowerFloorEventType;

class ProgressTimelineTest : public testing::Test {
 protected:
  ProgressTimelineTest() {
    FillFromContent<MasterTower, MasterTowerFloorBand, MasterRaidGuardianDragon, MasterRaidGuardianDragonAppearance,
                    MasterRaidGuardianDragonSet, MasterRiderCategory, MasterTavrin, MasterTavrinCategory,
                    MasterTavrinUiDisplayType>();
    TowerCommon::state->TowerIds.Add("hoshimi");
    TowerCommon::state->Floor = 12;
    VeldenManager::state->favoriteTag = New<VeldenManager_FavoriteTag>("aoi", "★3_homura");
  }
  void Open() {
    progress = Templates::Create<TowerProgressTimeline>("Tower/Prefab/TowerProgress");
    stage.WaitUntil([&] { return progress->IsReady(); });
  }
  void Film(const char* name, double seconds) {
    Vector2 size = Interface::ScreenSize();
    Interface::SetScreenSize(Album::Width, Album::Height);
    for (int frame = 0; frame < seconds * 60; ++frame) {
      if (frame % 12 == 0)
        Album::TakePicture(std::string("frames/") + name + "." + std::to_string(1000 + frame).substr(1));
      stage.Step();
    }
    Interface::SetScreenSize(static_cast<int>(size.x), static_cast<int>(size.y));
  }
  static Ref<CommonTowerFloorEvent> Event(EnumTowerFloorEventType kind) {
    return New<CommonTowerFloorEvent>(static_cast<std::uint32_t>(kind), "ren", "★3_shizuku", New<CommonAllItem>());
  }

  GameStage stage{"Tower"};
  Ptr<TowerProgressTimeline> progress;
};

TEST_F(ProgressTimelineTest, StepsFollowEachOtherWithoutAPause) {
  Open();
  progress->StandStill();
  std::string ended;
  for (auto kind : {TREASURE, BLESS, FRIEND, NONE})
    progress->Enqueue(
        {ClimbSection::STEP_LOOP, Event(kind), [&ended, kind] { ended += std::to_string(static_cast<int>(kind)); }});
  EXPECT_FALSE(progress->HasEnded());
  for (const char* shown : {"BeforeItem", "BeforeOnkei", "BeforeUnit"}) {
    EXPECT_TRUE(stage.IsShown(shown));
    std::size_t done = ended.size();
    stage.WaitUntil([&] { return ended.size() > done; });
    EXPECT_EQ(progress->PresentSection(), ClimbSection::STEP_LOOP);
  }
  stage.WaitUntil([&] { return progress->HasEnded(); });
  EXPECT_EQ(ended, "1320");
  EXPECT_EQ(progress->PresentSection(), ClimbSection::STEP_WAIT);
  stage.Wait(13);  // it goes round and round
  EXPECT_EQ(progress->PresentSection(), ClimbSection::STEP_WAIT);
}

// However long the servers take to answer, a held section stays where it is.
TEST_F(ProgressTimelineTest, TheGoalWaitsForItsAnswer) {
  Open();
  progress->Enqueue({ClimbSection::STEP_GOAL, Event(GOAL)});
  stage.WaitUntil([&] { return progress->HasEnded(); });
  stage.Wait(20);
  EXPECT_TRUE(progress->HasEnded());
  StartedTask rest = progress->StartTask(progress->Resume());
  stage.Wait(1);
  EXPECT_FALSE(rest.IsOver());
  stage.WaitUntil([&] { return rest.IsOver(); });
}

TEST_F(ProgressTimelineTest, ASectionThatFailsHoldsNobody) {
  Open();
  progress->gameObject().FindDeep("TextFloors")->Destroy();
  stage.Step();
  StartedTask start = progress->StartTask(progress->Play(ClimbSection::STEP_START));
  stage.Step(3);
  stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
  EXPECT_TRUE(start.IsOver());
  progress->Enqueue({ClimbSection::STEP_LOOP, Event(TREASURE)});
  EXPECT_EQ(progress->PresentSection(), ClimbSection::STEP_LOOP);
}

// Wherever its run has begun.
TEST_F(ProgressTimelineTest, TheTagComesToStandOnTheLandingBeforeTheGate) {
  Open();
  for (double seconds : {0.0, 0.1, 0.25, 0.37}) {
    progress->Enter(ClimbSection::STEP_LOOP);
    stage.Wait(seconds);
    progress->Enter(ClimbSection::STEP_GOAL);
    stage.Wait(3.5);
    Vector2 tag = stage.MiddleOf("_mainUnit"), landing = stage.MiddleOf("Landing0");
    EXPECT_NEAR(tag.x, landing.x, 1) << seconds;
    EXPECT_NEAR(tag.y, landing.y, 1) << seconds;
  }
}

TEST_F(ProgressTimelineTest, TheOthersOfTheGroupPassInTurn) {
  VeldenManager::state->userId = "me";
  auto member = [](const char* id, const char* name) {
    return New<CommonRaidGroupMember>(
        CommonRaidGroupMember{.UserId = id, .PlayerName = name, .RiderCategoryId = "ren", .TavrinId = "★3_shizuku"});
  };
  TowerCommon::state->RaidGroups.Add(New<CommonRaidGroupInfo>(
      CommonRaidGroupInfo{.MembersArray = {member("a", "<b>ー"), member("me", "me"), member("b", "second")}}));
  Open();
  progress->StandStill();
  for (const char* name : {"<b>ー", "second", "<b>ー"}) {
    stage.WaitUntil([&] { return stage.IsShown("_rivalUnit/Name"); });
    EXPECT_EQ(stage.TextOf("_rivalUnit/Name").view(), PlainText(name).view());
    stage.Wait(6);
  }
}

TEST_F(ProgressTimelineTest, EverySectionPlaysToItsEnd) {
  Open();
  progress->Enter(ClimbSection::STEP_START);
  Film("tower_start", 4);
  for (auto kind : {NONE, TREASURE, BLESS, FRIEND}) progress->Enqueue({ClimbSection::STEP_LOOP, Event(kind)});
  Film("tower_loop", 11);
  progress->Enter(ClimbSection::STEP_ENCOUNTER);
  Film("tower_raid", 4);
  progress->Enter(ClimbSection::STEP_LOSE);
  Film("tower_lose", 3.6);
  EXPECT_EQ(progress->PresentSection(), ClimbSection::STEP_WAIT);
  progress->Enter(ClimbSection::STEP_FLOOR_BOSS);
  Film("tower_boss", 2.3);
  progress->StartTask(progress->Resume());
  Film("tower_boss2", 3);
  progress->Enter(ClimbSection::STEP_GOAL);
  Film("tower_goal", 2.6);
  StartedTask goal = progress->StartTask(progress->Resume());
  Film("tower_goal2", 2.6);
  EXPECT_TRUE(goal.IsOver());
}

TEST_F(ProgressTimelineTest, DevelopersPlayEachSectionByATouch) {
  Templates::Create("scenes/DesignCheck/TowerPreview");
  stage.WaitUntil([] { return TowerProgressTimeline::Find()->IsReady(); });
  progress = TowerProgressTimeline::Find();
  for (auto [button, section] :
       {std::pair("_startButton", ClimbSection::STEP_START), std::pair("_raidButton", ClimbSection::STEP_ENCOUNTER),
        std::pair("_walkButton", ClimbSection::STEP_LOOP), std::pair("_loseButton", ClimbSection::STEP_LOSE)}) {
    stage.Tap(button);
    EXPECT_EQ(progress->PresentSection(), section);
  }
  stage.Look("tower_preview");
  stage.Tap("_floorButton");
  stage.Step(2);
  EXPECT_EQ(TowerCommon::state->Floor, 42u);
}

}  // namespace
}  // namespace velden
