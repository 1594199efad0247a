// The calls that fetch events and quest campaigns, running or not, into the game-wide state.
#pragma once
#include "net/any_call.h"

namespace velden {

struct EventRequest {
  static Ref<AnyCall> Events();  // the last to start comes first
};

struct CampaignRequest {
  static Ref<AnyCall> Campaigns();
};

}  // namespace velden
