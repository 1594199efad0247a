// The rows that a tag's pictures need. Other players' riders or tavrins may be missing, or not yet in this client's
// tables.
#pragma once
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"

namespace velden {

struct KnownTag {
  Ref<MasterRiderCategoryRecord> rider;  // both or none
  Ref<MasterTavrinCategoryRecord> tavrin;
  explicit operator bool() const { return static_cast<bool>(rider); }

  static KnownTag Of(const String& personId, const String& tavrinId) {
    if (!MasterRiderCategory::Instance().ContainsKey(personId)) return {};
    if (!MasterTavrin::Instance().ContainsKey(tavrinId)) return {};
    const String& kind = MasterTavrin::Instance().Get(tavrinId)->MasterTavrinCategoryId;
    if (!MasterTavrinCategory::Instance().ContainsKey(kind)) return {};
    return {MasterRiderCategory::Instance().Get(personId), MasterTavrinCategory::Instance().Get(kind)};
  }
};

}  // namespace velden
