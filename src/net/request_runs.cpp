#include "net/request_runs.h"

#include "engine/objects/component.h"
#include "engine/values/secret_digits.h"

namespace velden {

constinit Global<WebRequestState> WebRequestManager::state;

namespace {

void RenewSignature() { WebRequestManager::state->nextSignature = SecretDigits(20); }

// Marks the one ordered run under way. A run that is cut off ends its turn, too. The server may have carried out its
// call, so the next one must not look like a repetition.
class OrderTurn {
 public:
  OrderTurn() { WebRequestManager::state->orderedRun = _mark; }
  OrderTurn(const OrderTurn&) = delete;
  ~OrderTurn() {
    if (_isHeld && Release()) RenewSignature();
  }
  bool Release() {  // false: another run has begun meanwhile
    _isHeld = false;
    auto& current = WebRequestManager::state->orderedRun;
    if (current && current != _mark) return false;
    current = nullptr;
    return true;
  }

 private:
  Ref<Life> _mark = New<Life>();
  bool _isHeld = true;
};

// While an error is shown, new runs do nothing: the player must answer it first.
bool IsIgnored(const char* run, const List<Ref<AnyCall>>& calls) {
  if (!ErrorPopup::Current()) return false;
  Log::Debug(Format("{0}: {1}無視", run, calls.Count() ? calls[0]->endpoint : ""));
  return true;
}

// Called once the run's calls have ended. True: send them again. The answer to an error counts for all runs that it
// broke off.
TaskOf<bool> AskForRetry(Ref<RequestRun> run) {
  if (!run->hasFailed || !run->showsErrors) co_return false;
  if (run->errorPopup) {
    co_await run->errorPopup->Closed();
    if (run->errorPopup->answer != AfterError::RETRY) co_return false;
  }
  *run = {.isParallel = run->isParallel,
          .showsErrors = true,
          .overloadCount = run->overloadCount,
          .signature = run->signature};
  co_return true;
}

RunOutcome Finish(const RequestRun& run) {
  if (!run.hasFailed) return {.isDone = true, .errorCode = run.errorCode};
  AfterError after = run.errorPopup && run.showsErrors ? run.errorPopup->answer : AfterError::NONE;
  bool leadsToTitle = after == AfterError::TITLE;
  if (leadsToTitle) LeaveForTitle();
  return {.leadsToTitle = leadsToTitle, .after = after, .errorCode = run.errorCode};
}

}  // namespace

bool RequestRun::FailWithOthers() {
  auto other = ErrorPopup::Current();
  if (!hasFailed && other && other->breaksOffCalls && showsErrors) {
    hasFailed = true;
    errorPopup = other;
  }
  return hasFailed;
}

TaskOf<RunOutcome> WebRequestManager::RunInOrder(List<Ref<AnyCall>> calls, bool showsErrors) {
  auto run = New<RequestRun>(RequestRun{.isParallel = false, .showsErrors = showsErrors});
  auto rest = List<Ref<AnyCall>>(calls.ToArray());
  if (IsIgnored("RunInOrder", rest)) co_return RunOutcome{};
  do {
    while (!run->FailWithOthers() && (state->orderedRun || ErrorPopup::Current())) co_await NextFrame();
    if (run->hasFailed) continue;
    OrderTurn turn;
    while (rest.Count()) {
      co_await SendCall(rest[0], run);
      if (run->hasFailed) break;
      rest.RemoveAt(0);
    }
    turn.Release();
  } while (co_await AskForRetry(run));
  co_return Finish(*run);
}

TaskOf<RunOutcome> WebRequestManager::RunTogether(Ptr<Component> owner, List<Ref<AnyCall>> calls, bool showsErrors) {
  auto run = New<RequestRun>(RequestRun{.isParallel = true, .showsErrors = showsErrors});
  if (IsIgnored("RunTogether", calls)) co_return RunOutcome{};
  do {
    Tasks tasks;
    for (auto& call : calls) tasks.Add(SendCall(call, run));
    co_await owner->Together(std::move(tasks));
  } while (co_await AskForRetry(run));
  co_return Finish(*run);
}

void WebRequestManager::SendLogs(const List<Ref<AnyCall>>& calls) {
  for (auto& call : calls)
    if (call) SendLog(call->endpoint, call->body);
}

void WebRequestManager::BreakOffOrderedRun() {
  if (!state->orderedRun) return;
  state->orderedRun = nullptr;
  RenewSignature();
  Log::Debug("An ordered run ended with its scene");
}

}  // namespace velden
