// The calls of emblems.
#pragma once
#include "engine/values/containers.h"
#include "net/call.h"

namespace velden {

struct OutputUserEmblem;

struct EmblemRequest {
  static Call<OutputUserEmblem> EmblemsOf(const String& userId);
  Ref<RequestTask> EmblemChangeRequest(const String& id) const;
  Ref<RequestTask> EmblemCheckRequest(const List<String>& idList) const;  // the player has been shown them
};

}  // namespace velden
