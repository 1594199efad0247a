#include "frame/screens/spend.h"

#include "frame/input/input_locks.h"
#include "frame/popups/loading_disp.h"
#include "net/request_task.h"

namespace velden {
namespace {

struct Spending {
  bool isUnderWay = false;
};
constinit Global<Spending> spending;

struct SpendingMark {  // goes with its task, however that ends
  SpendingMark() { spending->isUnderWay = true; }
  ~SpendingMark() { spending->isUnderWay = false; }
};

}  // namespace

TaskOf<RunOutcome> Spend(Ptr<Component> owner, List<Ref<RequestTask>> calls, Refresh refresh) {
  if (spending->isUnderWay) co_return RunOutcome{};
  SpendingMark mark;
  LoadingHold loading;
  TouchBlock block;  // an indicator that was shown already may let touches through
  ActionOutcome outcome = co_await SendAction(owner, calls, refresh);
  if (outcome != ActionOutcome::DONE && !outcome.leadsToTitle)
    co_await RefreshQuietly(owner, outcome == ActionOutcome::FAILED ? refresh.Doubts() : refresh);
  co_return RunOutcome{.isDone = outcome != ActionOutcome::FAILED, .leadsToTitle = outcome.leadsToTitle};
}

TaskOf<RunOutcome> SpendAndNote(Ptr<Component> owner, Ref<RequestTask> call, Refresh refresh, Action<> note) {
  call->Callback = [read = call->Callback, note](const std::string& answer) {
    read(answer);
    note();
  };
  return Spend(owner, {call}, refresh);
}

}  // namespace velden
