// The player's place in a tower's ranking of defeats, as the pyramid shows it.
#pragma once
#include "state/home/pyramid_content.h"

namespace velden {

struct TowerPyramidContent : PyramidContent {
  String NodeId = "";
  std::uint32_t RankingMax = 0;
  std::uint32_t MyScore = 0, NextRankScore = 0;
};

}  // namespace velden
