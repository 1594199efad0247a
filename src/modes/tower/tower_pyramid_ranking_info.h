// The player's place in a tower's ranking of defeats, as the pyramid shows it. Rates are those of Utility::GetRankPer.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct TowerPyramidRankingInfo {
  String NodeId = "";
  List<std::uint32_t> RewardRankList = List<std::uint32_t>::Empty();  // where each class ends; the best first
  std::uint32_t PlayerRank = 0;                                       // 0: not counted yet
  std::uint32_t RankingMax = 0;
  std::uint32_t TargetRank = 0;  // where the class above the player's ends; 0: there is none
  String RankClassName = "";     // empty: no class
  std::uint32_t MyScore = 0, MyRankPer = 0, NextRankScore = 0;
};

}  // namespace velden
