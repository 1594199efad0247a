// What a profile is told by the screen that opens it.
#pragma once
#include "engine/values/callback.h"
#include "state/roster/roster.h"

namespace velden {

struct CommonPartyTag;

// The list that the player pages through, as its screen shows it.
template <class Entry>
struct ProfilePages {
  List<Ref<Entry>> entries = {};  // null for a single page
  std::int32_t index = -1;
  Action<std::int32_t> onTurned = {};  // to this index
};

// The rider with whom tavrins and eggs are shown as a tag.
struct TagPartner {
  Ref<RiderInfo> rider = {};     // null for each tavrin's own rider
  Ref<CommonPartyTag> tag = {};  // his present one, to compare with; may be null
};

}  // namespace velden
