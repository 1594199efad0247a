#include "frame/screens/send_change.h"

#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/day_change.h"
#include "net/any_call.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/velden_manager.h"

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

TaskOf<RunOutcome> SendChange(List<Ref<AnyCall>> calls, Refresh refresh, std::optional<Offer> offer) {
  if (spending->isUnderWay) co_return RunOutcome{};
  SpendingMark mark;
  if (offer)
    if (RunOutcome stands = co_await TellUnlessOfferStands(*offer); !stands) {
      if (!stands.leadsToTitle) co_await RefreshQuietly(refresh.AfterFailure());
      co_return stands;
    }
  LoadingHold loading;
  ActionOutcome outcome = co_await SendAction(calls, refresh);
  if (outcome != ActionOutcome::DONE && !outcome.leadsToTitle)
    co_await RefreshQuietly(outcome == ActionOutcome::FAILED ? refresh.AfterFailure() : refresh);
  co_return RunOutcome{.isDone = outcome != ActionOutcome::FAILED, .leadsToTitle = outcome.leadsToTitle};
}

TaskOf<RunOutcome> TellUnlessOfferStands(Offer offer) {
  if (!offer.outlastsDay && TellIfNewDay()) co_return RunOutcome{.leadsToTitle = true};
  const char* reason = nullptr;
  if (!offer.window.IsOpen())
    reason = "期間が終了しました。";
  else if (offer.priceNow && offer.priceNow() != offer.price)
    reason = "価格が変わりました。\nもう一度ご確認ください。";
  if (reason) co_await TellAndWait("確認", reason, Se::SND_SYSTEM_CANCEL);
  co_return RunOutcome{.isDone = !reason};
}

Task RefreshQuietly(Refresh refresh) {
  if (refresh.requests().empty() || IsInTutorial()) co_return;
  while (ErrorPopup::Current()) co_await NextFrame();  // another run's error: nothing is sent until it is answered
  LoadingHold loading;
  for (auto& call : refresh.requests()) {
    while (ErrorPopup::Current()) co_await NextFrame();
    RunOutcome outcome = co_await WebRequestManager::RunInOrder({call}, /*showsErrors=*/false);
    if (outcome.errorCode < 0) break;  // no server answers; a mere refusal says nothing about the next call
  }
}

}  // namespace velden
