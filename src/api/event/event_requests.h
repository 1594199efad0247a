// The calls that list events and quest campaigns, running or not, into the game-wide state.
#pragma once
#include "net/any_call.h"

namespace velden {

struct EventRequest {
  Ref<AnyCall> Events() const;  // the latest start first
};

struct CampaignRequest {
  Ref<AnyCall> Campaigns() const;
};

}  // namespace velden
