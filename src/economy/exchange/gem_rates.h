// What the shop gives for gems.
#pragma once
#include <optional>

#include "state/economy/item_info.h"

namespace velden {

// The medals for one gem of this rider or tavrin. None: the shop doesn't take this gem, or the item is no gem.
std::optional<ItemInfo> MedalsForGem(EnumItemType itemType, const String& masterId);

}  // namespace velden
