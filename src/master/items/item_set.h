// Lists of items, known by their ids: what many rewards, presents and prices consist of.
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
