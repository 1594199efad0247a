// The calls of observation teams, each about a place by its MasterObservationId.
#pragma once
#include "api/observation/observation_calls.h"
#include "net/call.h"

namespace velden {

struct ObservationRequest {
  // Rebuilds the ObservationManager's teams. An unusable answer is logged and ignored, so that it can't make a whole
  // run fail, such as a battle's end.
  static Ref<AnyCall> Teams();

  static Ref<AnyCall> SetParty(const String& place, const Array<Ref<CommonObservationTag>>& party);  // three tags
  static Call<OutputObservationStart> Start(const String& place, std::uint32_t tickets);
  static Call<OutputObservationShortcut> Shorten(const String& place, std::uint32_t tickets);
  static Call<OutputObservationRetire> CallBack(const String& place);
  static Call<OutputObservationEnd> Collect(const String& place);
  static Call<OutputObservationAllStart> StartAll(const List<String>& places);
  static Call<OutputObservationAllEnd> CollectAll(const List<String>& places);
};

}  // namespace velden
