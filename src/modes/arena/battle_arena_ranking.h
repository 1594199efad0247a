// Standings in the arena, as its screens keep them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct BattleArenaRankingInfo {
  String UserId;  // null in the player's own entries
  std::uint32_t Rank{};
  std::uint32_t RankingMax{};
  std::uint32_t Difficulty{};
  std::uint32_t Score{};
  String Name;
  std::uint32_t UserLevel{};
  String EmblemId;
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t Relation{};  // EnumRelation
};

struct BattleArenaRankingHeader {
  std::uint32_t BelongDifficulty{};  // the highest league open to the player
  List<Ref<BattleArenaRankingInfo>> RankingInfosList = List<Ref<BattleArenaRankingInfo>>::Empty();  // one a league
};

}  // namespace velden
