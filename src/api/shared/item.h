// An amount of one item.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem {
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};

}  // namespace velden
