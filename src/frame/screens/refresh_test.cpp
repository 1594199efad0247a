#include "api/shared/refresh.h"

#include <gmock/gmock.h>

#include "api/tutorial/tutorial_steps.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "net/any_call.h"
#include "net/connection.h"
#include "net/error_popup.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class RefreshTest : public testing::Test {
 protected:
  RefreshTest() {
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
    server.On("good", FakeAnswer{});
    server.On("bad", {.status = 400, .body = R"({"code":1,"name":"x","message":"y","action":2})"});
    server.On("worst", {.status = 400, .body = R"({"code":1,"name":"x","message":"y","action":4})"});
  }
  static Ref<AnyCall> Call(const char* endpoint) { return New<AnyCall>(endpoint); }
  static std::vector<std::string> EndpointsOf(const Refresh& refresh) {
    std::vector<std::string> endpoints;
    for (auto& request : refresh.requests()) endpoints.push_back(request->endpoint.str());
    return endpoints;
  }

  // The player gives up at an error, or goes to the title where there is no other way.
  ActionOutcome OutcomeOf(List<Ref<AnyCall>> calls, const char* refresh) {
    TaskResult<ActionOutcome> run(screen, SendAction(calls, Refresh().Then(Call(refresh))));
    stage.WaitUntil([&] { return run.IsOver() || ErrorPopup::Current(); });
    if (run.IsOver()) return *run;
    stage.Step(30);
    stage.Tap(stage.IsShown("キャンセル") ? "キャンセル" : "タイトル");
    stage.WaitUntil([&] { return run.IsOver(); });
    stage.ExpectLog(LogKind::ERROR, "[Code]1");
    return *run;
  }

  Stage stage;
  FakeServer server;
  Component* screen = stage.world.Create<Component>("Screen");
};

TEST_F(RefreshTest, AnActionIsDoneOnceItsOwnAnswersHaveCome) {
  EXPECT_EQ(OutcomeOf({Call("good")}, "good"), ActionOutcome::DONE);
  EXPECT_EQ(OutcomeOf({Call("good")}, "bad"), ActionOutcome::NOT_REFRESHED);
  EXPECT_EQ(OutcomeOf({Call("good"), Call("bad")}, "good"), ActionOutcome::FAILED);
}

TEST_F(RefreshTest, TheOutcomeTellsWhetherTheTitleIsNext) {
  EXPECT_FALSE(OutcomeOf({Call("good")}, "good").leadsToTitle);
  EXPECT_FALSE(OutcomeOf({Call("good")}, "bad").leadsToTitle);
  EXPECT_TRUE(OutcomeOf({Call("good")}, "worst").leadsToTitle);
}

TEST_F(RefreshTest, ADrawIsFollowedByTheBoxAndTheBannersOfTheTutorialOrOfTheGame) {
  EXPECT_THAT(EndpointsOf(Refresh::AfterDraw()), ElementsAre("user/resource", "tutorial/gacha/list"));
  VeldenManager::state->tutorialStep = TutorialComplete;
  Refresh refresh = Refresh::AfterDraw();
  EXPECT_THAT(EndpointsOf(refresh), ElementsAre("user/resource", "gacha/list"));
  EXPECT_EQ(refresh.requests()[0]->body, "\x9B" + std::string(10, '\xC3') + "\xC2") << "all but quest orders";
}

}  // namespace
}  // namespace velden
