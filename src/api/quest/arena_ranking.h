// The player's standing in the arena.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonBattleArenaStanding;
struct CommonBattleArenaScoreInfo;

struct InputQuestBattleArenaRankingHeader {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/header";
  String NodeId;
};
struct OutputQuestBattleArenaRankingHeader {
  Array<Ref<CommonBattleArenaStanding>> RankingInfosArray;  // one for each league, the lowest first
  std::uint32_t HighestOpenLeague{};                        // the highest league open to the player
};

struct CommonBattleArenaStanding {
  std::uint32_t Rank{};
  std::uint32_t RankingMax{};  // how many are ranked
  std::uint32_t Difficulty{};
  std::uint32_t Score{};
  String Name;
  std::uint32_t UserLevel{};
  String EmblemId;
  String RiderCategoryId;
  String TavrinId;
};

struct InputQuestBattleArenaRankingScore {
  static constexpr auto Endpoint = "quest/battle_arena/ranking/score";
  String NodeId;
  String QuestId;
};
struct OutputQuestBattleArenaRankingScore {
  Ref<CommonBattleArenaScoreInfo> ScoreInfo;
};

}  // namespace velden
