// The calls of emblems.
#pragma once
#include "engine/values/containers.h"
#include "net/call.h"

namespace velden {

struct OutputUserEmblem;

struct EmblemRequest {
  static Call<OutputUserEmblem> EmblemsOf(const String& userId);
  Ref<AnyCall> Wear(const String& id) const;
  Ref<AnyCall> MarkAsSeen(const List<String>& idList) const;
};

}  // namespace velden
