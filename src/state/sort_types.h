// What lists are sorted and filtered by.
#pragma once
#include "engine/values/enums.h"
#include "engine/values/string.h"

namespace velden {

// The numbers are stored on the device. SORT_RIDER_PRIVATE_SCALE sorts no list: it only names a filter.
VELDEN_ENUM(SortModal_SORT_TYPE, SORT_NONE, SORT_LEVEL, SORT_RARITY, SORT_POWER, SORT_HP, SORT_ATK, SORT_DEF, SORT_INT,
            SORT_SPD, SORT_EGG_COUNT, SORT_TAG_POWER, SORT_HP_PERCENT, SORT_ATK_PERCENT, SORT_DEF_PERCENT,
            SORT_INT_PERCENT, SORT_SPD_PERCENT, SORT_FIRE_RESISTANCE, SORT_WATER_RESISTANCE, SORT_THUNDER_RESISTANCE,
            SORT_ICE_RESISTANCE, SORT_DRAGON_RESISTANCE, SORT_ITEM_COUNT, SORT_ID, SORT_TRUST_LEVEL, SORT_TRUST_HP,
            SORT_TRUST_ATK, SORT_TRUST_DEF, SORT_TRUST_INT, SORT_TRUST_SPD, SORT_CREATE_AT, SORT_TAVRIN_PROFICIENCY,
            SORT_POTENTIAL_LEVEL, SORT_POTENTIAL_HP, SORT_POTENTIAL_ATK, SORT_POTENTIAL_DEF, SORT_POTENTIAL_INT,
            SORT_POTENTIAL_SPD, SORT_RIDER_PRIVATE_SCALE, SORT_NAME, MAX)
VELDEN_ENUM(SortOrder, ORDER_DESC, ORDER_ASC)
using SortType = SortModal_SORT_TYPE;

// One switch of the modal by which the player sorts and filters a list.
struct SortFilterSwitch {
  String Key;  // its id, also in the stored choice
  bool Value{};
  String Label;  // null: its key

  const String& Text() const { return Label.IsNull() ? Key : Label; }
};

}  // namespace velden
