#pragma once
#include "engine/values/string.h"
#include "master/enums/items.h"

namespace velden {

// An amount of one item of any kind.
struct ItemInfo {
  ItemInfo(EnumItemType type, String itemId, std::uint32_t amount)
      : Type(type), ItemId(std::move(itemId)), Amount(amount) {}
  EnumItemType Type;
  String ItemId;
  std::uint32_t Amount;
  bool IsEnable() const { return Type != EnumItemType::NONE && !ItemId.IsNullOrEmpty(); }
};

}  // namespace velden
