// What lists are sorted and filtered by.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

// The numbers are stored on the device.
VELDEN_ENUM(PartySortModalController_SORT_TYPE, SORT_NONE, SORT_LEVEL, SORT_RARITY, SORT_CP, SORT_HP, SORT_ATK,
            SORT_DEF, SORT_INT, SORT_SPD, SORT_EGGCNT, SORT_TAGCP, SORT_HPSCALE, SORT_ATKSCALE, SORT_DEFSCALE,
            SORT_INTSCALE, SORT_SPDSCALE, SORT_FIREREG, SORT_WATERREG, SORT_THUNDERREG, SORT_ICEREG, SORT_DRAGONREG,
            SORT_ITEMCNT, SORT_ID, SORT_TRUST_LEVEL, SORT_TRUST_HP, SORT_TRUST_ATK, SORT_TRUST_DEF, SORT_TRUST_INT,
            SORT_TRUST_SPD, SORT_CREATE_AT, SORT_TAVRIN_PROFICIENCY, SORT_POTENTIAL_LEVEL, SORT_POTENTIAL_HP,
            SORT_POTENTIAL_ATK, SORT_POTENTIAL_DEF, SORT_POTENTIAL_INT, SORT_POTENTIAL_SPD, SORT_RIDER_PRIVATE_SCALE,
            SORT_NAME, MAX)
VELDEN_ENUM(PartySortModalController_ORDER_TYPE, ORDER_DESC, ORDER_ASC)
using SortType = PartySortModalController_SORT_TYPE;

// One switch of the modal by which the player sorts and filters a list.
struct PartySortModalController_FilterInfo {
  String Key;  // what tells it from the others, also in the stored choice
  bool Value{};
  String Label;  // null: its key

  const String& Text() const { return Label.IsNull() ? Key : Label; }
};

}  // namespace velden
