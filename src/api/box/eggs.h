// Eggs of tavrins.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBoxEgg;

struct CommonBoxEggInfo {
  String MasterTavrinCategoryId;
  Array<Ref<CommonBoxEgg>> EggsArray;
  std::uint32_t HighestRarity{};
};

struct CommonBoxEgg {
  String MasterTavrinId;
  std::uint32_t Rarity{};
  std::uint32_t Amount{};
};

}  // namespace velden
