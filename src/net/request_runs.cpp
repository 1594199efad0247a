#include "net/request_runs.h"

#include "engine/objects/component.h"
#include "storage/local_save_manager.h"

namespace velden {

constinit Global<WebRequestState> WebRequestManager::state;

// An error that comes up while a scene fades out goes with it, unanswered, and must not hold up the next scene's runs.
WebRequestState::WebRequestState() {
  World::Current().onSceneLeft.Add(
      [](const Scene&, const Scene&) { WebRequestManager::state->IsDisplayPopup = false; });
}

bool WaitForClosePopup::IsOver() { return !WebRequestManager::state->IsDisplayPopup; }

namespace {

void RenewSignature() { WebRequestManager::state->_reqSignature = LocalSaveManager::CreatePassword(20); }

// The one ordered run under way. A run that is cut off lets go too; the server may have done its call, so the next one
// must not look like the same call again.
class OrderTurn {
 public:
  OrderTurn() { WebRequestManager::state->orderRun = _mark; }
  OrderTurn(const OrderTurn&) = delete;
  ~OrderTurn() {
    if (_isHeld && Release()) RenewSignature();
  }
  bool Release() {  // false: another run has begun since
    _isHeld = false;
    auto& current = WebRequestManager::state->orderRun;
    if (current && current != _mark) return false;
    current = nullptr;
    return true;
  }

 private:
  Ref<Life> _mark = New<Life>();
  bool _isHeld = true;
};

void LogIgnored(const char* run, const List<Ref<RequestTask>>& requests, const char* why) {
  Log::Debug(Format("{0}: {1}{2}", run, requests.Count() ? requests[0]->Endpoint : "", why));
}

void BeginRun(bool isRetry) {
  if (!isRetry) WebRequestManager::state->_autoRetryCnt = 0;
  WebRequestManager::ErrorFlgVariableInit();
}

}  // namespace

TaskOf<RunOutcome> WebRequestManager::OrderExecute(Ptr<Component> owner, List<Ref<RequestTask>> requests,
                                                   Task titleBackCoroutine, bool showErrorDialog, bool isRetry) {
  while (state->orderRun) {
    co_await NextFrame();
    if (state->IsDisplayPopup) {
      LogIgnored("OrderExecute", requests, "無視 - isOrderExecuting");
      co_return RunOutcome{};
    }
  }
  if (state->IsDisplayPopup) {
    LogIgnored("OrderExecute", requests, "無視");
    co_return RunOutcome{};
  }

  OrderTurn turn;
  BeginRun(isRetry);
  auto run = New<RequestRun>(RequestRun{.isParallel = false, .showErrorDialog = showErrorDialog});
  auto rest = List<Ref<RequestTask>>(requests.ToArray());
  while (rest.Count()) {
    co_await ApiRequest(rest[0], run);
    if (run->hasFailed) break;
    rest.RemoveAt(0);
  }
  turn.Release();
  if (!run->hasFailed) co_return RunOutcome{.isDone = true};
  state->IsNetworkError = true;
  if (!showErrorDialog) co_return RunOutcome{};
  co_return co_await ErrorProcess(owner, true, rest, std::move(titleBackCoroutine));
}

TaskOf<RunOutcome> WebRequestManager::ParallelExecute(Ptr<Component> owner, List<Ref<RequestTask>> requests,
                                                      Task titleBackCoroutine, bool isRetry) {
  if (state->IsDisplayPopup) {
    LogIgnored("ParallelExecute", requests, "無視");
    co_return RunOutcome{};
  }

  BeginRun(isRetry);
  auto run = New<RequestRun>(RequestRun{.isParallel = true, .showErrorDialog = true});
  std::vector<Started> calls;
  for (auto& request : requests) calls.push_back(owner->StartTask(ApiRequest(request, run)));
  for (Started& call : calls) co_await call;
  if (!run->hasFailed) co_return RunOutcome{.isDone = true};
  state->IsNetworkError = true;
  co_return co_await ErrorProcess(owner, false, requests, std::move(titleBackCoroutine));
}

void WebRequestManager::LogOrderExecute(const List<Ref<RequestTask>>& requests) {
  for (auto& request : requests)
    if (request) LogApiRequest(request->Endpoint, request->InputData);
}

// Another run's popup may still be open: its answer is the answer for all that it broke off.
TaskOf<RunOutcome> WebRequestManager::ErrorProcess(Ptr<Component> owner, bool isOrder, List<Ref<RequestTask>> requests,
                                                   Task titleBackCoroutine) {
  co_await WaitForClosePopup();
  if (state->PopupSelect != ERROR_POP_SELECT::POP_SELECT_RETRY) {
    RunOutcome outcome{.leadsToTitle = state->PopupSelect == ERROR_POP_SELECT::POP_SELECT_TITLE};
    co_await ErrorProcessOther(std::move(titleBackCoroutine));
    co_return outcome;
  }
  if (isOrder) co_return co_await OrderExecute(owner, requests, std::move(titleBackCoroutine), true, true);
  co_return co_await ParallelExecute(owner, requests, std::move(titleBackCoroutine), true);
}

void WebRequestManager::ErrorFlgVariableInit() {
  state->IsNetworkError = state->IsDisplayTermsOfService = state->IsTutorialQuestRestart = false;
  state->IsNetworkErrorCode = 0;
}

void WebRequestManager::ForceDisableOrderExecute() {
  if (state->orderRun) {
    state->orderRun = nullptr;
    RenewSignature();
    Log::Debug("An ordered run ended with its scene");
  }
  state->IsDisplayPopup = false;
}

}  // namespace velden
