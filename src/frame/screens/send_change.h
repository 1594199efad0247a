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
  Func<std::uint64_t> priceNow = {};  // calculates it again; none: it can't change
  bool outlastsDay = false;           // it may still be paid after a new day has begun
};
// If a new day has begun, the offer has ended or its price has changed, this tells the player. False: nothing may be
// sent.
TaskOf<RunOutcome> TellUnlessOfferStands(Offer offer);

// Sends the calls and their refresh behind the mini indicator, which blocks touches. Errors have been shown when it
// ends. True: the server has done it, so it must not be offered again. This holds even if the refresh has failed; the
// client then shows old data until the next one. While one is under way, another sends nothing.
//
// False: the server has refused, the offer no longer stands, or only the answer was lost and the server has done it all
// the same. So the refresh's AfterFailure() has been sent silently. It must cover what the screen offers: the screen
// looks up its riders and items again, and shows how things stand now.
//
// Without an offer, the calls are sent even if a new day has begun, as for battles and draws.
TaskOf<RunOutcome> SendChange(List<Ref<AnyCall>> calls, Refresh refresh = {}, std::optional<Offer> offer = {});

// After a failed action, of which perhaps only the answer was lost. Waits behind the mini indicator, and shows no
// errors. In the tutorial it sends nothing: the step begins again.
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
