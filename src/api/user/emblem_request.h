// The calls of emblems.
#pragma once
#include "engine/values/containers.h"
#include "net/call.h"

namespace velden {

struct OutputUserEmblem;

struct EmblemRequest {
  static Call<OutputUserEmblem> EmblemsOf(const String& userId);
  static Ref<AnyCall> Wear(const String& id);
  static Ref<AnyCall> MarkAsSeen(const List<String>& idList);
};

}  // namespace velden
