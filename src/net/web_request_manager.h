// The request pipeline. A feature makes its calls (any_call.h) and waits for a run of them:
//
//   if (!co_await WebRequestManager::RunInOrder({profile, emblems})) co_return;
//
// A run's outcome is true when no error has ended it. Its calls then have their answers, except any that the servers
// rejected with ErrorOffer::GO_ON. The run itself shows its errors, retries if the player wants it, and leads to the
// title. A shown error breaks off all calls that are under way, and their runs share its answer; while it is open, new
// runs end at once. The caller shows the loading indicator and the touch blocker (ScreenController::RunTogether).
#pragma once
#include "engine/objects/task.h"
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/enums.h"
#include "net/run_outcome.h"

namespace velden {

struct RequestRun;
struct AnyCall;

struct WebRequestState {
  String accessToken = "", notificationToken = "";
  String nextSignature = "0";
  Ref<Life> orderedRun;      // the ordered run that is under way
  int runningDownloads = 0;  // plain GETs
};

struct FileAnswer {
  bool hasCome = false;
  std::string bytes = "";
  std::int32_t status = 0;  // of a file that hasn't come (http_status.h); 0: there was no answer
  explicit operator bool() const { return hasCome; }
};

struct WebRequestManager {
  static constexpr int TimeoutSeconds = 90, MaxAutoRetries = 5;
  static constinit Global<WebRequestState> state;

  // One call after another; the first failure ends the run, and a retry goes on from there. Ordered runs wait for each
  // other. Without `showsErrors` a failure is silent, and affects no other run.
  static TaskOf<RunOutcome> RunInOrder(List<Ref<AnyCall>> calls, bool showsErrors = true);
  // All calls at once. Their answers are applied in the calls' order; a retry sends all of them again.
  static TaskOf<RunOutcome> RunTogether(Ptr<Component> owner, List<Ref<AnyCall>> calls, bool showsErrors = true);
  // Client logs: sent and forgotten.
  static void SendLogs(const List<Ref<AnyCall>>& calls);

  static void BreakOffOrderedRun();  // at each change of scene

  // A whole file by its full URL. If its `size` is given, the download of a larger file is broken off.
  static TaskOf<FileAnswer> FetchFile(String url, std::size_t size = 0);

 private:
  static Task SendCall(Ref<AnyCall> call, Ref<RequestRun> run);
  static void SendLog(const String& endpoint, const std::string& body);
};

}  // namespace velden
