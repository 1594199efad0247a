#pragma once
#include "engine/values/string.h"

namespace velden {

// Zuve points lie in pools, each with a limit of its own.
// TODO: the pools' amounts, limits and end dates (GetZuvePointDateList).
struct ZuvePointCommon {
  static String GetZuvePointAmountToString(std::uint32_t amount) {
    return amount > 999999 ? "999999+" : ToText(amount);
  }
  // Every pool has the look and the name of the ordinary one.
  static String CheckZuvePointItemId(const String& id) { return id == String("なし") ? id : "通常"; }
};

}  // namespace velden
