// What the picture books list: all that has been released, in the tables' order, obtained or not.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct ItemInfo;
struct RiderInfo;
struct TavrinInfo;

struct BookEntries {
  // What the player has not obtained has a Rarity of 0.
  static List<Ref<RiderInfo>> ListRiders();
  static List<Ref<TavrinInfo>> ListTavrins();
  // Here it has an Amount of 0.
  static List<Ref<ItemInfo>> ListMemoryStones();
};

}  // namespace velden
