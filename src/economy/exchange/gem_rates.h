// What the shop gives for gems.
#pragma once
#include <optional>

#include "state/economy/item_info.h"

namespace velden {

// For one gem of this rider or tavrin. Nothing: it takes none of these, or they are items of another type.
std::optional<ItemInfo> MedalsForGem(EnumItemType itemType, const String& masterId);

}  // namespace velden
