// Lists of items, each with an id. Many rewards, presents and prices are such lists.
#pragma once
#include "master/table.h"

namespace velden {

struct ItemSetRecord {
  String Id;
  std::uint32_t Idx{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
template <class Self>
using ItemSet = Table<Self, &ItemSetRecord::Id, &ItemSetRecord::Idx>;

}  // namespace velden
