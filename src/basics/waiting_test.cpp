// What the game waits with: wait objects, timers, statuses, jobs that outlive their screen.
#include <gmock/gmock.h>

#include "basics/helper_behaviors.h"
#include "basics/unused/callback_behaviors.h"
#include "basics/unused/settled_numbers.h"  // nothing else compiles it
#include "basics/unused/status_manager.h"
#include "basics/unused/timer_action.h"
#include "basics/utility.h"
#include "basics/wait_objects.h"
#include "engine/motion/animator.h"
#include "engine/motion/timeline_player.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/web/http_request.h"

namespace velden {
namespace {

struct Waiter : Component {
  Task WaitTime(float seconds) { co_await WaitForSecondsRealTime(seconds); }
  Task WaitAnimation(Ptr<Animator> animator) { co_await WaitAnimationEnd(animator); }
  Task WaitTimeline(Ptr<TimelinePlayer> player) { co_await WaitTimelineEnd(player); }
};

class WaitingTest : public testing::Test {
 protected:
  WaitingTest() {
    stage.world.scenePath = [](const String& name) { return "scenes/" + name; };
    stage.world.buildScene = nullptr;
  }
  float SecondsUntilOver(const StartedTask& task) {
    double start = stage.world.unscaledTime;
    stage.WaitUntil([&] { return task.IsOver(); });
    return static_cast<float>(stage.world.unscaledTime - start);
  }
  Stage stage;
  Waiter& waiter = *stage.world.Create<Waiter>("Waiter");
};

TEST_F(WaitingTest, TasksWaitForTimeAnimationsAndTimelines) {
  stage.world.timeScale = 0;
  EXPECT_NEAR(SecondsUntilOver(waiter.StartTask(waiter.WaitTime(2))), 2, 0.05);
  stage.world.timeScale = 1;
  auto* animator = waiter.gameObject().Add<Animator>();
  animator->SetAnimation(New<Animation>(Animation::Read(
      R"({"start": "Loop", "states": {"Loop": {"length": 0.5, "loop": true}, "Other": {"length": 9}}})")));
  EXPECT_NEAR(SecondsUntilOver(waiter.StartTask(waiter.WaitAnimation(animator))), 0.5, 0.05);
  animator->Play("Other");
  StartedTask left = waiter.StartTask(waiter.WaitAnimation(animator));
  stage.Wait(0.2);
  EXPECT_FALSE(left.IsOver());
  animator->Play("Loop");
  stage.Step();
  EXPECT_TRUE(left.IsOver());

  auto* player = waiter.gameObject().Add<TimelinePlayer>();
  player->SetAsset(TimelineAsset::Parse(R"({"duration": 0.4})"));
  player->Play();
  EXPECT_NEAR(SecondsUntilOver(waiter.StartTask(waiter.WaitTimeline(player))), 0.4, 0.05);
}

enum class Phase { A, B, C };
TEST_F(WaitingTest, AStatusKnowsWhatWasBeforeAndComesNext) {
  StatusManager<Phase> status(Phase::A);
  status.Change(Phase::A, true);
  EXPECT_FALSE(status.IsChanged());
  status.Change(Phase::B);
  EXPECT_TRUE(status.GetStatus() == Phase::A && status.GetNextStatus() == Phase::B);
  stage.Wait(1);
  EXPECT_NEAR(status.GetStayTime(), 1000, 20);
  status.Update();
  EXPECT_TRUE(status.IsChanged() && status.GetStatus() == Phase::B && status.GetPreStatus() == Phase::A);
  EXPECT_EQ(status.GetStayTime(), 0);
  status.Update();
  EXPECT_FALSE(status.IsChanged());

  status.Reset(Phase::C, true);
  stage.Wait(1);
  EXPECT_TRUE(status.IsChanged() && status.GetStayTime() == 0);
  status.Update();
  EXPECT_TRUE(status.IsChanged() && status.GetPreStatus() == Phase::C);
  status.Reset(Phase::A, true);
  status.GetStatusAndMarkUsed();
  status.Update();
  EXPECT_FALSE(status.IsChanged());
}

TEST_F(WaitingTest, ATimerCallsOnceOrAgainAndAgain) {
  for (bool isLoop : {false, true}) {
    std::vector<int> calls;
    int update = 0;
    TimerAction timer;
    timer.Init({.isLoop = isLoop, .action = [&] { calls.push_back(update); }, .invokeTime = 1});
    while (++update <= 9) {
      stage.Step(1, 0.4);
      timer.UpdateTime();
    }
    EXPECT_EQ(calls, isLoop ? std::vector({3, 6, 9}) : std::vector({3}));
    timer.SetTime(1);
    EXPECT_EQ(timer.invokeCount, isLoop ? 4 : 1);
  }
  int calls = 0;
  TimerAction paused;
  paused.Init({.action = [&] { ++calls; }, .invokeTime = 1});
  stage.world.timeScale = 0;
  stage.Step(3, 0.4);
  paused.UpdateTime();
  EXPECT_EQ(calls, 0);
  for (int i = 0; i < 3; ++i) {
    stage.Step(1, 0.4);
    paused.UpdateUnscaledTime();
  }
  EXPECT_EQ(calls, 1) << "real time goes on";
  stage.world.timeScale = 1;
  TimerAction().UpdateTime();
  stage.ExpectLog(LogKind::WARNING, "アクションを設定してください");
}

TEST_F(WaitingTest, JobsGoOnWhenTheirScreenHasGone) {
  int delayed = 0, continued = 0, joined = 0;
  stage.world.timeScale = 0;
  stage.world.Create<Utility::DelayedCall>("")->Run("a", 1, [&] { ++delayed; });
  stage.world.Create<Utility::ContinueCallbackBehavior>("")->Run("b", 0.5f, [&] { ++continued; });
  auto* hold = stage.world.Create<Utility::HoldOnCallbackBehavior>("");
  hold->Hold("weapon");
  hold->Hold("shadow");
  hold->Hold("weapon");
  hold->Run("c", [&] { ++joined; });
  hold->AddCallback([&] { joined += 10; });
  stage.world.LoadScene("Party");
  stage.Step();
  EXPECT_TRUE(stage.world.Find("DelayCallbackBehavior(a)"));
  for (const char* name : {"weapon", "nobody", "shadow"}) hold->Release(name);
  EXPECT_EQ(joined, 0);
  hold->Release("weapon");
  stage.Wait(0.9);
  EXPECT_EQ(delayed, 0);
  stage.Wait(0.2);
  EXPECT_EQ(delayed, 1);
  EXPECT_NEAR(continued, 30, 1);
  EXPECT_EQ(joined, 11);
  for (const char* name : {"DelayCallbackBehavior(a)", "ContinueCallbackBehavior(b)", "HoldOnCallbackBehavior(c)"})
    EXPECT_FALSE(stage.world.Find(name)) << name;
}

TEST_F(WaitingTest, ARequestWaitsForTheAdvertisingId) {
  FakeServer server;
  server.On("log", {.status = 200});
  Platform::Current().advertisingId = "ad";
  auto send = [&] {
    stage.world.Create<RequestWithAdvertisingId>("")->Send(HttpRequest::Post(server.Url("log"), "x"), "log");
    stage.WaitUntil([&] { return !stage.world.Find("WaitSendWebRequest(log)"); });
  };
  send();
  Platform::Current().tellsAdvertisingId = false;
  send();
  ASSERT_EQ(server.calls.size(), 2u);
  EXPECT_EQ(server.calls[0].Header("IDFA"), "ad");
  EXPECT_EQ(server.calls[1].Header("IDFA"), "");
}

}  // namespace
}  // namespace velden
