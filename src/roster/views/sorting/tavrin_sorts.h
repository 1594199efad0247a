// Tavrins and eggs as their lists sort and filter them. Make a list once the tables are loaded; it selects by the id
// of the tavrin.
#pragma once
#include "roster/views/sorting/sorted_list.h"
#include "state/roster/roster.h"

namespace velden {

struct TagToBe {  // the tag that needs a tavrin
  Ref<RiderInfo> rider;
  std::uint32_t order = 0;
  String towerId = "";  // with one, stats and combat power are those in that tower
};

SortedList<Ref<TavrinInfo>> SortedTransferTavrins();
SortedList<Ref<TavrinInfo>> SortedStableTavrins(const TagToBe& tag);
SortedList<Ref<EggStack>> SortedEggs(const TagToBe& tag);

// What would hatch into this slot of the rider's stock: at level 1, without skills.
Ref<TavrinInfo> TavrinOfEgg(const EggStack& egg, const RiderInfo& rider, std::uint32_t slotNo);

}  // namespace velden
