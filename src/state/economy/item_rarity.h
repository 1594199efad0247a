// The rarity that an item's thumbnail shows.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct ItemRarity {
  std::uint32_t id = 0;  // 0: it has none, or the tables don't know the item
  String label = "";
};

ItemRarity RarityOfItem(EnumItemType type, const String& itemId);

}  // namespace velden
