// What a pyramid of rankings shows. Rates are those of Utility::RankPerTenThousand.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct PyramidContent {
  List<std::uint32_t> ClassTopShares = List<std::uint32_t>::Empty();  // where each class ends; the best first
  std::uint32_t PlayerRank = 0;                                       // 0: none, and no mark in the pyramid
  std::uint32_t MyTopShare = 0;
  std::uint32_t TargetTopShare = 0;  // where the class above the player's ends; 0: there is no goal
  String RankClassName = "";
};

}  // namespace velden
