#pragma once
#include "engine/values/string.h"
#include "master/enums/items.h"

namespace velden {

// Some of an item, whatever its kind.
struct ItemInfo {
  ItemInfo(EnumItemType type, String mstId, std::uint32_t amount)
      : Type(type), MstId(std::move(mstId)), Amount(amount) {}
  EnumItemType Type;
  String MstId;
  std::uint32_t Amount;
  bool IsEnable() const { return Type != EnumItemType::NONE && !MstId.IsNullOrEmpty(); }
};

}  // namespace velden
