// The calls of emblems.
#pragma once
#include "engine/values/containers.h"
#include "net/request_task.h"

namespace velden {

struct EmblemRequest {
  Ref<RequestTask> EmblemCollectionRequest(const String& userId) const;  // of another player
  Ref<RequestTask> EmblemChangeRequest(const String& id) const;
  Ref<RequestTask> EmblemCheckRequest(const List<String>& idList) const;  // the player has been shown them
};

}  // namespace velden
