// What outlives the scenes, and what happens while the app is away.
#include <gmock/gmock.h>

#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/touch_operation.h"
#include "frame/popups/popup.h"
#include "frame/scenes/application_pause_manager.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

struct Cargo : Component {};

TEST(KeptObjectsTest, KeepsObjectsForTheScenesThatNeedThem) {
  GameStage stage("Home");
  auto& keeper = *KeptObjects::Instance();
  auto add = [&](const char* name) -> GameObject& { return stage.world.Create<Cargo>(name)->gameObject(); };
  keeper.KeepHereAndIn(add("both"), Array<String>{"Party"});
  keeper.KeepIn(add("party"), List<String>{"Party"});
  keeper.KeepHereAndIn(add("gone"), Array<String>{"Party"});
  keeper.DestroyObject("gone");
  std::vector<std::string> names;  // as the new scene's first frame finds them
  stage.world.onActiveSceneChanged.Add([&](const Scene&, const Scene&) {
    names.clear();
    for (Cargo* cargo : keeper.GetAll<Cargo>()) names.push_back(cargo->gameObject().name.str());
  });
  auto keptIn = [&](const char* scene) {
    stage.world.LoadScene(scene);
    stage.Step();
    return names;
  };
  EXPECT_THAT(keptIn("Party"), ElementsAre("both", "party"));
  EXPECT_THAT(keptIn("Home"), ElementsAre("both"));
  EXPECT_TRUE(keeper.Get<Cargo>());
  EXPECT_THAT(keptIn("Buildup"), SizeIs(0));
  keeper.KeepIn(add("Cargo"), List<String>::Empty());
  keeper.DestroyObject<Cargo>();
  keeper.KeepIn(add("last"), List<String>::Empty());
  keeper.DestroyAll();
  EXPECT_FALSE(keeper.Get<Cargo>());
}

TEST(ApplicationPauseManagerTest, GivesInputBackAndNoticesANewDay) {
  GameStage stage("Home");
  stage.world.startedAt = DateTime::At(2026, 5, 1, 4).unixSeconds * 1000;
  stage.world.Create<ApplicationPauseManager>("ApplicationPauseManager")->gameObject().KeepAcrossScenes();
  stage.Step();
  auto leaveFor = [&](int hours) {
    stage.world.SetPaused(true);
    stage.world.SetPaused(true);
    EXPECT_FALSE(InputDispatcher::IsEnabled());
    stage.world.startedAt += hours * 3'600'000;
    stage.world.SetPaused(false);
    stage.Wait(0.4);
    EXPECT_FALSE(InputDispatcher::IsEnabled());
    stage.Wait(0.2);
    EXPECT_TRUE(InputDispatcher::IsEnabled());
  };
  leaveFor(0);
  EXPECT_FALSE(Popup::IsAnyOpen());
  leaveFor(1);
  leaveFor(24);
  EXPECT_EQ(OpenList::In(OpenLayer::ERRORS).size(), 1u);
  stage.Tap("タイトル");
  stage.WaitUntil([&] { return stage.Scene() == "MaintenanceCheck"; });
  FadeInOut::Instance()->UncoverAtOnce();
  leaveFor(24);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST(ApplicationPauseManagerTest, ANewDayIsToldAgainWhereTheSceneHasChangedMeanwhile) {
  GameStage stage("Home");
  stage.world.Create<ApplicationPauseManager>("ApplicationPauseManager")->gameObject().KeepAcrossScenes();
  stage.Step();
  stage.world.SetPaused(true);
  stage.world.startedAt += 24 * 3'600'000;
  stage.world.SetPaused(false);
  EXPECT_TRUE(Popup::IsAnyOpen());
  stage.world.LoadScene("Gacha");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Gacha");
  stage.Tap("タイトル");
  stage.WaitUntil([&] { return stage.Scene() == "MaintenanceCheck"; });
  stage.Wait(1);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST(TouchOperationTest, TurnsShiftsAndTellsATapFromALongPress) {
  GameStage stage("Profile");
  using TYPE = TouchOperation::Kind;
  GameObject* area = stage.world.Find("Canvas") ? stage.world.Find("Canvas") : stage.world.New("Canvas");
  area = Templates::Create({"Area", ParseJson(R"({
    "rect": "stretch", "components": {"Canvas": {}, "Image": {}, "TouchOperation": {}}})")});
  auto& operation = *area->Get<TouchOperation>();
  GameObject* model = stage.world.New("Model");
  auto* camera = stage.world.Create<Camera>("View");
  int clicks = 0, presses = 0;
  operation.onClickEvent.Add([&] { ++clicks; });
  operation.onPointerDownEvent.Add([&] { ++presses; });
  operation.Setup(model, TYPE::TURN_MODEL, 0.3f, camera);

  stage.Drag(*area, {100, 0}, 5);
  EXPECT_NEAR(model->transform.rotation.ToEuler().y, 360 - 12.5, 0.01);
  EXPECT_TRUE(clicks == 1 && presses == 1);
  stage.Hold(*area, 0.5);
  EXPECT_TRUE(clicks == 1 && presses == 2);
  stage.Press(*area);
  stage.Wait(0.5);
  stage.Pause();  // cut off: the next tap is a tap again
  stage.Resume();
  stage.Tap(*area);
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(presses, 4);

  operation.SetOperation(TYPE::SHIFT_VIEW);
  stage.Drag(*area, {100, 50}, 5);
  EXPECT_NEAR(camera->lensShift->x, -0.1, 0.001);
  EXPECT_NEAR(camera->lensShift->y, -0.05, 0.001);

  operation.Setup(stage.world.New("Far"), TYPE::SLIDE_ELEMENT, 0.3f, camera);
  for (int i = 0; i < 5; ++i) stage.Drag(*area, {300, 0}, 3);
  EXPECT_EQ(stage.Find("Far").transform.Position().x, 540);
}

}  // namespace
}  // namespace velden
