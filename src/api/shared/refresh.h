// The answer to an action carries only what the action itself changed. The calls that follow it in the same ordered
// run bring the rest: items spent, missions advanced, parties whose members have grown.
//
//   auto outcome = co_await SendAction({RiderRequest::LevelUp(id, level)}, Refresh::AfterRiderLevelup());
//   if (outcome == ActionOutcome::FAILED) co_return;
//
//   Refresh().Resources({.BoxItem = true}).Parties(EnumPartyType::ARENA)      any other, sent in this order
#pragma once
#include "api/user/resource.h"
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct AnyCall;

class Refresh {
 public:
  Refresh Resources(const InputUserResource& parts) const;
  Refresh Parties(EnumPartyType partyType) const;
  Refresh AllParties() const;  // those against the tower's dragons only if the tower has fetched them
  Refresh RidersOf(const String& personId) const;
  Refresh Then(const Ref<AnyCall>& request) const;  // a call of any other domain, such as a shop's list
  // These are sent only after a failure, since the server may have acted although its answer was lost.
  Refresh IfFailed(const Refresh& questions) const;

  static Refresh AfterDraw();       // a draw of the tutorial, or the decision on a redraw
  static Refresh AfterReceiving();  // anything at all, such as presents
  static Refresh AfterRiderLevelup();
  static Refresh AfterTrustLevelup();
  static Refresh AfterTavrinLevelup(const String& personId);
  static Refresh AfterEggHatch(const String& personId);  // inside the tower, the caller adds its resources

  const std::vector<Ref<AnyCall>>& requests() const { return _requests; }
  // Everything that shows what the server has done, including the belongings if the action would have changed any.
  Refresh AfterFailure() const;

 private:
  std::vector<Ref<AnyCall>> _requests, _questions;
};

struct ActionOutcome {
  enum Kind {
    FAILED,         // one of the action's own calls was not answered
    NOT_REFRESHED,  // the server has done it, so don't offer it again; what the client shows may be out of date
    DONE,
  };
  Kind kind{};
  bool leadsToTitle = false;  // the player chose that in the error's popup: this screen is about to go
  std::int32_t errorCode = 0;
  bool operator==(Kind other) const { return kind == other; }
};

// Sends the action's calls, usually one, and then the refresh, in one ordered run. Errors are shown as in any run.
TaskOf<ActionOutcome> SendAction(List<Ref<AnyCall>> calls, Refresh refresh);

// For scenes that show belongings: fetches what a failed refresh has left out of date. If that fails, no error is
// shown.
Task SendMissingRefresh();

}  // namespace velden
