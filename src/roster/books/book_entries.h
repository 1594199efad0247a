// What the picture books list: all that has been released, in the tables' order, obtained or not.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct ItemInfo;
struct RiderInfo;
struct TavrinInfo;

// Each also refills the game's list of the obtained entries, through which a profile pages.
struct BookEntries {
  static List<Ref<RiderInfo>> CreateRideList();        // riderListNoBox; the others have a Rarity of 0
  static List<Ref<TavrinInfo>> CreateTavrinList();     // tavrinListBook; the same
  static List<Ref<ItemInfo>> CreateMemoryStoneList();  // memoryStoneListBook; the others have an Amount of 0
};

}  // namespace velden
