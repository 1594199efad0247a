// The calls that list events and quest campaigns, running or not, into the game-wide state.
#pragma once
#include "net/request_task.h"

namespace velden {

struct EventRequest {
  Ref<RequestTask> EventListRequest() const;  // the latest start first
};

struct CampaignRequest {
  Ref<RequestTask> CampaignListRequest() const;
};

}  // namespace velden
