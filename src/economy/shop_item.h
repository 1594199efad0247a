// What a shop's screens show of one thing that it sells.
// TODO: the shop item itself: its name, price, stock and period, from its catalog's row.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct ShopItemData {  // one row of what a purchase gives
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t SortNumber{};
};

}  // namespace velden
