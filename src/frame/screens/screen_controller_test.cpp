#include "frame/screens/screen_controller.h"

#include <gmock/gmock.h>

#include "engine/objects/world.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/input_locks.h"

namespace velden {
namespace {

using testing::ElementsAre;

struct Screen : ScreenController {
  std::vector<std::string> calls;
  void Initialize() override { calls.push_back("initialize"); }
  void Setup() override { calls.push_back("setup"); }
  void UpdateFrame() override { calls.push_back("update"); }

  Task Load(String name, int frames) {
    calls.push_back(name.str());
    co_await NextFrame(frames);
    calls.push_back(name.str() + " done");
  }
};

class ControllerTest : public testing::Test {
 protected:
  World world;
  Screen* screen = world.Create<Screen>("Screen");
};

TEST_F(ControllerTest, IsSetUpBeforeItsFirstFrameAndUpdatedFromTheSecond) {
  world.Frame(0.1);
  EXPECT_THAT(screen->calls, ElementsAre("initialize", "setup"));
  world.Frame(0.1);
  screen->gameObject().Destroy();
  EXPECT_THAT(screen->calls, ElementsAre("initialize", "setup", "update"));
}

TEST_F(ControllerTest, WaitsForTasksSideBySideOrInTurnBehindTheBlocker) {
  screen->SetEnabled(false);
  screen->calls.clear();
  bool finished = false;
  auto finish = [&] { finished = true; };
  screen->StartTask(screen->RunTogether(Tasks(screen->Load("a", 2), screen->Load("b", 1)), finish));
  EXPECT_TRUE(TouchCover::IsUp());
  world.Frame(0.1);
  EXPECT_FALSE(finished);
  world.Frame(0.1);
  EXPECT_TRUE(finished && !TouchCover::IsUp());
  EXPECT_THAT(screen->calls, ElementsAre("a", "b", "b done", "a done"));

  screen->calls.clear();
  finished = false;
  screen->StartTask(screen->RunInTurn(Tasks(screen->Load("a", 1), screen->Load("b", 1)), finish));
  while (!finished) world.Frame(0.1);
  EXPECT_THAT(screen->calls, ElementsAre("a", "a done", "b", "b done"));

  finished = false;
  screen->StartTask(screen->RunTogether(Tasks(), finish));
  EXPECT_TRUE(finished);
}

TEST_F(ControllerTest, ATaskCutOffLetsGoOfTheBlocker) {
  screen->StartTask(screen->RunTogether(Tasks(screen->Load("a", 100)), [] { ADD_FAILURE(); }));
  screen->gameObject().Destroy();
  world.Frame(0.1);
  EXPECT_FALSE(TouchCover::IsUp());
}

TEST_F(ControllerTest, TouchesCountWhileNobodyHoldsThemOff) {
  InputLock change(InputLockReason::LOAD_SCENE);
  {
    TouchBlock block;
    EXPECT_TRUE(!InputDispatcher::IsEnabled() && TouchCover::IsUp());
  }
  EXPECT_TRUE(!InputDispatcher::IsEnabled() && !TouchCover::IsUp());
  change.Release();
  EXPECT_TRUE(InputDispatcher::IsEnabled());
}

TEST_F(ControllerTest, AQuestionRestsOnlyWhatWasHeldBeforeIt) {
  TouchBlock first, second;
  std::optional<InputLockPause> question(std::in_place);
  EXPECT_TRUE(InputDispatcher::IsEnabled() && !TouchCover::IsUp());
  first.Release();   // what goes on behind it may end ...
  TouchBlock later;  // ... or begin
  EXPECT_TRUE(!InputDispatcher::IsEnabled() && TouchCover::IsUp());
  {
    InputLockPause above;
    EXPECT_TRUE(InputDispatcher::IsEnabled());
  }
  EXPECT_FALSE(InputDispatcher::IsEnabled());
  question->IncludeNewLocks();
  EXPECT_TRUE(InputDispatcher::IsEnabled());
  question.reset();
  later.Release();
  EXPECT_TRUE(!InputDispatcher::IsEnabled() && TouchCover::IsUp());
  second.Release();
  EXPECT_TRUE(InputDispatcher::IsEnabled() && !TouchCover::IsUp());
}

struct Manager : SingletonSceneComponent<Manager> {
  int inits = 0;
  void Init() override { ++inits; }
};
TEST_F(ControllerTest, ThereIsOneOfEachManager) {
  EXPECT_FALSE(Manager::Exists());
  Ptr<Manager> first = Manager::Instance();
  EXPECT_EQ(first->gameObject().name, "Manager");
  Ptr<Manager> second = world.Create<Manager>("again"), third = world.Create<Manager>("and again");
  world.Frame(0.1);
  EXPECT_FALSE(second || third);
  EXPECT_TRUE(Manager::Instance() == first && first->inits == 1);
  first->gameObject().Destroy();
  world.Frame(0.1);
  EXPECT_FALSE(Manager::Instance());
}

}  // namespace
}  // namespace velden
