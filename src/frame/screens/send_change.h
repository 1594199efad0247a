// An action that changes what the player has: buying, receiving, using, leveling up.
//
//   Task Training::LevelUp() {  // bound with OnClick
//     co_await SendChange({RiderRequest::LevelUp(riderId, level)}, Refresh::AfterRiderLevelup());
//     Redraw();
//   }
#pragma once
#include <optional>

#include "api/shared/refresh.h"
#include "basics/time_window.h"
#include "net/call.h"

namespace velden {

// What was offered to the player. Whether it still stands is checked before he pays.
struct Offer {
  TimeWindow window = {};             // while it stands
  std::uint64_t price = 0;            // as it was shown
  Func<std::uint64_t> priceNow = {};  // worked out anew; none: it can't change
  bool outlastsDay = false;           // it may be paid after the day's turn
};
// Where a new day has begun, the offer has ended or its price has changed, the player is told so. False: then nothing
// may be sent.
TaskOf<RunOutcome> TellUnlessOfferStands(Offer offer);

// Sends the calls and their refresh behind the mini indicator, which blocks touches. Errors have been shown when it
// ends. True: the server has done it, so it must not be offered again. That holds when only the refresh has failed,
// too; what the client shows is then stale until the next one. While one is under way, another sends nothing.
//
// False: the server may have done it all the same, and only its answer was lost; or it has refused, or the offer no
// longer stands. So the refresh's AfterFailure() have been sent without a word, and they name what the screen offers:
// it shows how things stand now, looking its riders and items up again.
//
// Without an offer the calls may go out past the day's turn, as battles and draws do.
TaskOf<RunOutcome> SendChange(List<Ref<AnyCall>> calls, Refresh refresh = {}, std::optional<Offer> offer = {});

// After an action that has failed: it may have lost only its answer. Waits behind the mini indicator, and shows no
// errors. In the tutorial it asks nothing: the step begins again.
Task RefreshQuietly(Refresh refresh);

//   auto received = co_await SendChange(QuestOrderRequest::Receive(questId), refresh, Offer{.window = term});
//   if (!received) co_return Redraw();
//   Show(received->RewardListArray);
template <class Output>
TaskOf<CallOutcome<Output>> SendChange(Call<Output> call, Refresh refresh, std::optional<Offer> offer = {}) {
  RunOutcome outcome = co_await SendChange(List<Ref<AnyCall>>{call}, refresh, offer);
  co_return CallOutcome<Output>{outcome, outcome ? call.Answer() : nullptr};
}

}  // namespace velden
