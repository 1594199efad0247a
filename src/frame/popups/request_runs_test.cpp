#include <gmock/gmock.h>

#include "api/tutorial/tutorial_steps.h"
#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/stage.h"
#include "engine/testing/task_result.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "net/any_call.h"
#include "net/call.h"
#include "net/connection.h"
#include "net/error_popup.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct InputHello {
  static constexpr auto Endpoint = "user/hello";
  String Name;
};
struct OutputHello {
  String Greeting;
};

class RequestsTest : public testing::Test {
 protected:
  RequestsTest() {
    Connection::state->apiHost = server.Url();
    server.On("kpi/client_free_log", FakeAnswer{});
  }

  Ref<AnyCall> Call(const char* endpoint) {
    server.On(endpoint, {.body = endpoint});
    return New<AnyCall>(AnyCall{endpoint, "body", [this](const std::string& answer) { answers.push_back(answer); }});
  }
  using Run = TaskResult<RunOutcome>;
  Run Order(List<Ref<AnyCall>> calls, bool showsErrors = true) {
    return {screen, WebRequestManager::RunInOrder(std::move(calls), showsErrors)};
  }
  Run Parallel(List<Ref<AnyCall>> calls) { return {screen, WebRequestManager::RunTogether(screen, std::move(calls))}; }
  RunOutcome Await(const Run& run) {
    stage.WaitUntil([&] { return run.IsOver(); });
    return *run;
  }
  void AwaitPopup() {
    for (int second = 0; second < 100 && !ErrorPopup::Current(); ++second) stage.Step(1, 1);
    ASSERT_TRUE(ErrorPopup::Current());
    stage.Wait(1);
  }
  void ChangeScene(const char* scene = "Next") {
    stage.world.scenePath = [](String name) { return name; };
    stage.world.LoadScene(scene);
    stage.Step();
    if (!screen || screen->gameObject().IsDoomed()) screen = stage.world.Create<Component>("Screen");
  }
  // What was asked for since the last time, client logs aside.
  std::vector<std::string> Sent() {
    std::vector<std::string> paths;
    for (auto& call : server.calls)
      if (call.path != "kpi/client_free_log") paths.push_back(call.path);
    server.calls.clear();
    return paths;
  }

  Stage stage;
  FakeServer server;
  Ptr<Component> screen = stage.world.Create<Component>("Screen");
  WebRequestState& state = *WebRequestManager::state;
  std::vector<std::string> answers;
};

TEST_F(RequestsTest, ACallSaysWhoAsksAndTakesTheServersTimeAndSignature) {
  Connection::state->masterDataHash = "abc";
  Platform::Current().advertisingId = "ad-1";
  state.accessToken = "secret-token";
  int calls = 0;
  server.On("user/hello", [&](const FakeCall& call) {
    EXPECT_EQ(Decode<InputHello>(call.body)->Name, "アオイ");
    std::vector<std::string> names;
    for (auto& [name, value] : call.headers)
      if (name != "Host" && name != "Accept" && name != "Content-Length" && name != "User-Agent") names.push_back(name);
    std::vector<std::string> expected{
        "Content-Type", "Application-Version", "Environment", "Signature", "Asset-Hash",          "Asset-Version",
        "Master-Hash",  "Master-Version",      "Client-OS",   "IDFA",      "Client-Device-Model", "Client-OS-Version"};
    if (calls < 2) expected.push_back("Request-Signature");
    expected.push_back("Authorization");
    EXPECT_EQ(names, expected);
    EXPECT_EQ(call.Header("Master-Hash"), "abc");
    EXPECT_EQ(call.Header("IDFA"), "ad-1");
    EXPECT_EQ(call.Header("Authorization"), "secret-token");
    EXPECT_EQ(call.Header("Request-Signature"), calls == 0 ? "0" : calls == 1 ? "next 1" : "(none)");
    ++calls;
    return FakeAnswer{.body = Encode(New<OutputHello>(OutputHello{"やあ"})),
                      .headers = {{"Next-Request-Signature", "next " + std::to_string(calls)},
                                  {"Timestamp", std::to_string(1'000 + calls)}}};
  });
  std::vector<String> greetings;
  auto hello = MakeAnyCall<OutputHello>(InputHello{"アオイ"},
                                        [&](const Ref<OutputHello>& answer) { greetings.push_back(answer->Greeting); });
  Await(Order({hello, hello}));
  EXPECT_TRUE(Await(Parallel({hello})));
  EXPECT_EQ(greetings, std::vector<String>(3, "やあ"));
  EXPECT_EQ(state.nextSignature, "next 2");  // only ordered calls have one
  EXPECT_EQ(Utility::GetServerTimeNow(), 1'003u);
}

TEST_F(RequestsTest, EachFaultHasItsCodeAndItsPopup) {
  std::string reply = Encode(New<OutputHello>(OutputHello{"ようこそ"})), refusal = R"({"code": 7, "name": "だめ",
      "message": "一\\n二", "action": 3, "comment": "for us"})";
  const char *broken = "通信情報で予期せぬエラーが発生しました。\nタイトルに戻ってください。\nRes: ",
             *offline = "通信環境の良い場所で、\n再度お試しください。",
             *unexpected = "通信時に予期せぬエラーが発生しました。\nタイトルに戻ってください。\nRes: ";
  struct {
    const char* what;
    FakeAnswer answer;
    int code;
    std::string text;
    const char* button;
  } cases[] = {
      {"refused by the server", {.status = 400, .body = refusal}, 7, "一\n二", "OK"},
      {"its own accident",
       {.status = 500, .body = R"({"code": 500})"},
       500,
       unexpected + std::string("500"),
       "タイトル"},
      {"dropped without a word", {.fault = FakeAnswer::DROPPED}, -100, offline, "リトライ"},
      {"dropped in the middle", {.body = reply, .fault = FakeAnswer::CUT_SHORT}, -100, offline, "リトライ"},
      {"silent", {.fault = FakeAnswer::SILENT}, -101, offline, "リトライ"},
      {"empty error body", {.status = 400}, -102, broken + std::string("400"), "タイトル"},
      {"an error body of another kind",
       {.status = 400, .body = "<html>"},
       -103,
       broken + std::string("400"),
       "タイトル"},
      {"null for an error", {.status = 400, .body = "null"}, -103, broken + std::string("400"), "タイトル"},
      {"more announced than sent", {.body = reply, .statedLength = 1000}, -101, offline, "リトライ"},
      {"less announced than sent", {.body = reply, .statedLength = 3}, -104, broken + std::string("200"), "タイトル"},
      {"an answer of the wrong type", {.body = "\x91\x05"}, -104, broken + std::string("200"), "タイトル"},
      {"an empty answer", {}, -104, broken + std::string("200"), "タイトル"},
      {"a clock without numbers",
       {.body = reply, .headers = {{"Timestamp", "noon"}}},
       -103,
       broken + std::string("200"),
       "タイトル"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    server.On("user/hello", c.answer);
    int reports = 0;
    server.On("kpi/client_free_log", [&](const FakeCall& call) {
      auto log = Decode<InputKpiClientFreeLog>(call.body);
      EXPECT_EQ(log->FreeId, FreeLogKind::ERROR_API_REQUEST);
      EXPECT_THAT(log->FreeString.str(), HasSubstr(Format("[Code]{0} ", c.code).str()));
      ++reports;
      return FakeAnswer{};
    });
    bool isAnswered = false;
    auto hello = MakeAnyCall<OutputHello>(InputHello{}, [&](const Ref<OutputHello>&) { isAnswered = true; });
    Run run = Order({hello, Call("never")});
    AwaitPopup();
    EXPECT_THAT(stage.Texts(), testing::Contains(c.text + "\n\nエラーコード: " + std::to_string(c.code)));
    EXPECT_EQ(reports, 1);
    EXPECT_TRUE(stage.IsShown(c.button));
    EXPECT_FALSE(isAnswered);
    EXPECT_THAT(Sent(), ElementsAre("user/hello"));
    EXPECT_FALSE(run.IsOver());
    ChangeScene();
  }

  server.Refuse();
  Order({Call("user/hello")});
  AwaitPopup();
  EXPECT_TRUE(stage.IsShown("リトライ"));
}

TEST_F(RequestsTest, ARetryGoesOnWhereAnOrderedRunFailed) {
  List<Ref<AnyCall>> calls{Call("a"), Call("b"), Call("c")};
  server.On("b", {.fault = FakeAnswer::DROPPED});
  state.nextSignature = "mine";
  LoadingHold loading;
  Run run = Order(calls);
  AwaitPopup();
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown() || TouchCover::IsUp());
  EXPECT_THAT(answers, ElementsAre("a"));
  EXPECT_FALSE(Await(Order({Call("ignored")}))) << "while the popup is open";

  server.On("b", [](const FakeCall& call) {
    EXPECT_EQ(call.Header("Request-Signature"), "mine");
    return FakeAnswer{.body = "b"};
  });
  stage.Tap("リトライ");
  EXPECT_TRUE(Await(run));
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown() && TouchCover::IsUp());
  EXPECT_THAT(answers, ElementsAre("a", "b", "c"));
  EXPECT_THAT(Sent(), ElementsAre("a", "b", "b", "c"));
}

TEST_F(RequestsTest, WhoHasGoneWhileAnErrorWasOpenIsNotSeenToWaitAfterIt) {
  Ref<AnyCall> call = Call("a");
  server.On("a", {.fault = FakeAnswer::DROPPED});
  std::optional<LoadingHold> other(std::in_place);
  Run run = Order({call});
  AwaitPopup();
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown());
  other.reset();
  server.On("a", {.body = "a"});
  stage.Tap("リトライ");
  EXPECT_TRUE(Await(run));
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown());
}

TEST_F(RequestsTest, ACallWhoseAnswerBrokeOffIsSentAgainUnderItsOwnSignature) {
  const FakeAnswer brokenAnswers[] = {{.body = "1", .fault = FakeAnswer::CUT_SHORT}, {.body = "1", .statedLength = 9}};
  for (FakeAnswer broken : brokenAnswers) {
    broken.headers = {{"Next-Request-Signature", "next"}};
    state.nextSignature = "own";
    std::vector<std::string> signatures;
    auto call = Call("buy");
    server.On("buy", [&](const FakeCall& sent) {
      signatures.push_back(sent.Header("Request-Signature"));
      return signatures.size() == 1 ? broken : FakeAnswer{.headers = broken.headers};
    });
    Run run = Order({call});
    AwaitPopup();
    stage.Tap("リトライ");
    Await(run);
    EXPECT_THAT(signatures, ElementsAre("own", "own"));
    EXPECT_EQ(state.nextSignature, "next");
  }
}

TEST_F(RequestsTest, ARetrySendsAllOfAParallelRun) {
  List<Ref<AnyCall>> calls{Call("a"), Call("b"), Call("c")};
  server.On("c", {.fault = FakeAnswer::SILENT});
  Run run = Parallel(calls);
  stage.WaitUntil([&] { return answers.size() == 2 && server.calls.size() == 3; });
  Sent();
  stage.Step(1, 90);
  AwaitPopup();
  Call("c");
  stage.Tap("リトライ");
  Await(run);
  EXPECT_THAT(Sent(), testing::UnorderedElementsAre("a", "b", "c"));
  EXPECT_THAT(answers, testing::UnorderedElementsAre("a", "b", "a", "b", "c"));
}

// Both runs wait for the one popup, and its answer holds for both.
TEST_F(RequestsTest, AFailureBreaksOffAllThatIsUnderWay) {
  auto slow = Call("slow");
  server.On("slow", {.fault = FakeAnswer::SILENT});
  Run broken = Parallel({slow});
  stage.Step(5);
  Run failed = Order({Call("a")});
  server.On("a", {.status = 400, .body = R"({"code": 8, "action": 2})"});
  AwaitPopup();
  EXPECT_EQ(server.OpenConnections(), 1);  // nobody listens to the slow one any longer
  EXPECT_FALSE(broken.IsOver());
  stage.Tap("キャンセル");
  EXPECT_EQ(Await(failed).errorCode, 8);
  EXPECT_EQ(Await(broken).after, AfterError::GIVE_UP);
  EXPECT_THAT(answers, ElementsAre());
}

TEST_F(RequestsTest, ARunThatWaitsItsTurnSharesTheAnswerToAnError) {
  for (const char* answer : {"リトライ", "キャンセル"}) {
    SCOPED_TRACE(answer);
    bool isRetried = answer == std::string("リトライ");
    auto call = Call("a");
    server.On("a", {.status = 400, .body = R"({"code": 8, "action": 2})"});
    Run failed = Order({call}), waiting = Order({Call("buy")});
    AwaitPopup();
    EXPECT_FALSE(waiting.IsOver()) << "its caller would go on, below the error";
    Call("a");
    stage.Tap(answer);
    EXPECT_EQ(Await(waiting).isDone, isRetried);
    EXPECT_EQ(waiting->after, isRetried ? AfterError::NONE : AfterError::GIVE_UP);
    EXPECT_EQ(Await(failed).isDone, isRetried);
    EXPECT_EQ(std::ranges::count(Sent(), "buy"), isRetried ? 1 : 0);
  }
}

TaskOf<RunOutcome> OrderOnceAsked(Ref<bool> isAsked, Ref<AnyCall> call) {
  while (!*isAsked) co_await NextFrame();
  co_return co_await WebRequestManager::RunInOrder({call});
}

// The servers have done it, and know it again only by its own signature, though another call goes first.
TEST_F(RequestsTest, ACallThatWasBrokenOffIsSentAgainUnderItsOwnSignature) {
  std::vector<std::string> signatures, sent;
  auto buy = Call("buy"), ask = Call("ask"), failing = Call("failing");
  for (const char* name : {"buy", "ask"})
    server.On(name, [&, name](const FakeCall& call) {
      sent.push_back(name);
      if (name == std::string("buy")) signatures.push_back(call.Header("Request-Signature"));
      if (sent.size() == 1) return FakeAnswer{.fault = FakeAnswer::SILENT};
      return FakeAnswer{.headers = {{"Next-Request-Signature", "after " + std::string(name)}}};
    });
  server.On("failing", {.fault = FakeAnswer::DROPPED});
  auto isAsked = New<bool>(false);
  Run asking{screen, OrderOnceAsked(isAsked, ask)};  // its task runs first in each frame
  Run buying = Order({buy});
  stage.WaitUntil([&] { return sent.size() == 1; });
  *isAsked = true;
  stage.Step(2);
  Run parallel = Parallel({failing});
  AwaitPopup();
  Call("failing");
  stage.Tap("リトライ");
  EXPECT_TRUE(Await(asking) && Await(buying) && Await(parallel));
  EXPECT_THAT(sent, ElementsAre("buy", "ask", "buy"));
  EXPECT_EQ(signatures.front(), signatures.back());
}

TEST_F(RequestsTest, ASilentFailureConcernsNobodyElse) {
  Run slow = Parallel({Call("slow")});
  server.On("slow", {.body = "slow", .delay = 2});
  stage.Step(5);
  auto refused = Call("a");
  server.On("a", {.status = 400, .body = R"({"code": 8, "action": 4})"});
  RunOutcome silent = Await(Order({refused}, /*showsErrors=*/false));
  EXPECT_FALSE(silent.isDone || silent.leadsToTitle);
  EXPECT_EQ(silent.errorCode, 8);
  EXPECT_TRUE(Await(slow));
  EXPECT_THAT(answers, ElementsAre("slow"));
}

// A caller that outlives the scene learns that nobody answered. The answer to an earlier error doesn't count for this
// one.
TEST_F(RequestsTest, AnErrorThatGoesUnansweredWithItsSceneSendsNothing) {
  screen->gameObject().KeepAcrossScenes();
  auto call = Call("buy");
  server.On("buy", {.fault = FakeAnswer::DROPPED});
  Run first = Order({call});
  AwaitPopup();
  Call("buy");
  stage.Tap("リトライ");
  EXPECT_TRUE(Await(first));
  Sent();

  for (int action : {2, 4}) {
    server.On("buy", {.status = 400, .body = Format("{{\"code\": 8, \"action\": {0}}}", action).str()});
    Run run = Order({call});
    AwaitPopup();
    ChangeScene();
    RunOutcome outcome = Await(run);
    EXPECT_FALSE(outcome.isDone || outcome.leadsToTitle);
    EXPECT_EQ(outcome.after, AfterError::NONE);
    EXPECT_THAT(Sent(), ElementsAre("buy"));
    EXPECT_EQ(stage.world.activeScene().name, "Next");
  }
}

TEST_F(RequestsTest, OrderedRunsTakeTurns) {
  Run first = Order({Call("a"), Call("b")}), second = Order({Call("c")}), third = Order(List<Ref<AnyCall>>::Empty());
  Await(third);
  EXPECT_TRUE(first.IsOver() && second.IsOver());
  EXPECT_THAT(answers, ElementsAre("a", "b", "c"));

  // A run that went with its owner, or with its scene, holds up nobody.
  server.On("slow", {.fault = FakeAnswer::SILENT});
  auto* shortLived = stage.world.Create<Component>("ShortLived");
  auto slow = New<AnyCall>(AnyCall{"slow", "", {}});
  shortLived->StartTask(WebRequestManager::RunInOrder({slow}).IgnoringResult());
  stage.Step(3);
  shortLived->gameObject().Destroy();
  auto next = Call("d");
  server.On("d", [](const FakeCall& call) {
    EXPECT_EQ(call.Header("Request-Signature").size(), 20u);  // not that of a call which the server may have done
    return FakeAnswer{.body = "d"};
  });
  Await(Order({next}));

  Order({slow});
  stage.Step(3);
  String before = state.nextSignature;
  WebRequestManager::BreakOffOrderedRun();
  EXPECT_EQ(state.nextSignature.Length(), 20);
  EXPECT_NE(state.nextSignature, before);
  Await(Order({Call("e")}));

  auto refused = Call("refused");
  server.On("refused", {.status = 400});
  Order({refused});
  AwaitPopup();
  ChangeScene();
  Await(Order({Call("f")}));
  EXPECT_THAT(answers, ElementsAre("a", "b", "c", "d", "e", "f"));
}

TEST_F(RequestsTest, AnOverloadedServerIsAskedFiveTimesMoreBeforeThePlayerIs) {
  int refusals = 0;
  auto call = Call("busy");
  server.On("busy", [&](const FakeCall&) {
    return refusals-- > 0 ? FakeAnswer{.status = 504, .body = "busy"} : FakeAnswer{.body = "at last"};
  });
  refusals = 5;
  Await(Order({call}));
  EXPECT_THAT(answers, ElementsAre("at last"));
  EXPECT_EQ(Sent().size(), 6u);

  refusals = 100;
  Order({call});
  AwaitPopup();
  EXPECT_EQ(Sent().size(), 6u);
  ChangeScene();
  EXPECT_FALSE(Await(Order({call}, false))) << "a silent run tells its caller at once";
  EXPECT_EQ(Sent().size(), 1u);
}

TEST_F(RequestsTest, ACallbackThatThrowsFailsItsCall) {
  server.On("a", {.body = "answer"});
  int calls = 0;
  auto throwing = New<AnyCall>(AnyCall{"a", "", [&](const std::string&) {
                                         if (++calls == 1) throw std::runtime_error("no such rider");
                                       }});
  std::string report;
  server.On("kpi/client_free_log", [&](const FakeCall& call) {
    report = call.body;
    return FakeAnswer{};
  });
  Order({throwing, Call("b")});
  AwaitPopup();
  EXPECT_THAT(report, HasSubstr("[Exception]no such rider"));
  EXPECT_THAT(answers, ElementsAre());
}

TEST_F(RequestsTest, TheSceneThatAsksForMaintenanceReadsTheAnswerItself) {
  ChangeScene("MaintenanceCheck");
  auto check = Call("system/maintenance_check");
  server.On("system/maintenance_check", {.status = 400, .body = R"({"code": 999})"});
  RunOutcome outcome = Await(Order({check, Call("next")}));
  EXPECT_TRUE(outcome);
  EXPECT_EQ(outcome.errorCode, 999);
  EXPECT_THAT(answers, ElementsAre("next"));
  EXPECT_EQ(server.calls.size(), 2u);  // and no log
}

// The run itself goes on after this error.
TEST_F(RequestsTest, ACallThatWasRejectedHasNoAnswerToShow) {
  VeldenManager::state->tutorialStep = TutorialComplete;
  server.On("user/hello", {.status = 400, .body = R"({"code": 40001, "action": 3})"});
  TaskResult<CallOutcome<OutputHello>> hello(screen, Send(MakeCall<OutputHello>(InputHello{})));
  AwaitPopup();
  stage.Tap("OK");
  stage.WaitUntil([&] { return hello.IsOver(); });
  EXPECT_FALSE(*hello);
}

TEST_F(RequestsTest, AnAnswerThatNobodyKeepsMustStillBeARecord) {
  constexpr auto Unreadable = static_cast<std::int32_t>(ClientError::ANSWER_NOT_APPLIED);
  auto errorOf = [&](const Ref<AnyCall>& call, const char* body) {
    server.On("user/hello", {.body = body});
    return Await(Order({call}, false)).errorCode;
  };
  for (const char* body : {"<html>Sign in to this network</html>", "", "\xc0", "\x92\x01"}) {
    EXPECT_EQ(errorOf(MakeAnyCall(InputHello{}), body), Unreadable) << body;
    EXPECT_EQ(errorOf(MakeUnreadCall(InputHello{}), body), 0) << body;
  }
  EXPECT_EQ(errorOf(MakeAnyCall(InputHello{}), "\x91\x01"), 0);
  EXPECT_EQ(errorOf(MakeAnyCall<OutputHello>(InputHello{}), "\x91\x01"), Unreadable) << "a greeting is a text";
}

TEST_F(RequestsTest, NobodyReadsThePlayersSecretsInTheLog) {
  state.accessToken = "secret-token";
  server.On("user/hello", {.status = 400, .body = R"(["secret-token"])"});
  std::string report;
  server.On("kpi/client_free_log", [&](const FakeCall& call) {
    report = call.body;
    return FakeAnswer{};
  });
  Order({MakeAnyCall(InputHello{"secret-password"})});
  AwaitPopup();
  EXPECT_THAT(report, Not(HasSubstr("secret-")));
  for (LogKind kind : {LogKind::DEBUG, LogKind::WARNING, LogKind::ERROR})
    for (auto& line : stage.Logged(kind)) EXPECT_THAT(line, Not(HasSubstr("secret-")));
}

}  // namespace
}  // namespace velden
