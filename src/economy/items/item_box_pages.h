// The player's items as the item box lists them: on pages, in sections, sorted and filtered.
#pragma once
#include <array>

#include "master/enums/items.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden {

VELDEN_ENUM(ItemBoxPage, ITEMS, BUILD_UP, RIDER_GEMS, TAVRIN_GEMS, TRUST_GIFTS, RIDER_SCALES, MEMORY_STONES, MAX)

struct HeldItem {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t SortNumber{};
  std::uint32_t Grade{};  // for a gem: plain 1, true 2, secret 3, phantom 4
  std::uint32_t Rarity{};
  std::uint32_t GroupNumber{};  // its section's SortNumber; sorting never mixes groups
};

struct ItemBoxSection {
  String categoryId;  // is also its title
  std::uint32_t SortNumber{};
  List<HeldItem> list = List<HeldItem>::Empty();
};

using ItemBoxPages = std::array<std::vector<ItemBoxSection>, static_cast<int>(ItemBoxPage::MAX)>;
ItemBoxPages HeldItemPages();

// The sorts and filters for lists of gems, gifts and scales.
using SortedItems = SortedList<HeldItem>;
void OfferItemSorts(SortedItems& items, std::initializer_list<SortType> types);        // by rarity, count or id
void OfferRarityFilters(SortedItems& items, std::initializer_list<const char*> keys);  // "★5宝珠", "★4真宝珠", "★3花鱗"

}  // namespace velden
