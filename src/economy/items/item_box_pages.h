// The player's items as the item box lists them: on pages, in sections, sorted and filtered.
#pragma once
#include <array>

#include "master/enums/items.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden {

VELDEN_ENUM(ItemBoxController_PAGE_LIST_TYPE, PAGE_LIST_ITEM, PAGE_LIST_BUILDUP, PAGE_LIST_RIDER_GEM,
            PAGE_LIST_TAVRIN_GEM, PAGE_LIST_TRUST, PAGE_LIST_RIDER_SCALE, PAGE_LIST_MEMORY_STONE, MAX)

struct HeldItem {
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t SortNumber{};
  std::uint32_t Grade{};  // of a gem: plain 1, true 2, secret 3, phantom 4
  std::uint32_t Rarity{};
  std::uint32_t GroupNumber{};  // its section's SortNumber: no sort key mixes groups
};

struct ItemBoxSection {
  String title;  // the id of its category
  std::uint32_t SortNumber{};
  List<HeldItem> list = List<HeldItem>::Empty();
};

using ItemBoxPages = std::array<std::vector<ItemBoxSection>, static_cast<int>(ItemBoxController_PAGE_LIST_TYPE::MAX)>;
ItemBoxPages HeldItemPages();

// What lists of gems, gifts and scales offer.
using SortedItems = SortedList<HeldItem>;
void OfferItemSorts(SortedItems& items, std::initializer_list<SortType> types);  // of SORT_RARITY, _ITEMCNT and _ID
void OfferRarityFilters(SortedItems& items, std::initializer_list<const char*> keys);  // "★5宝珠", "★4真宝珠", "★3花鱗"

}  // namespace velden
