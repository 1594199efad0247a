// The records of the servers' developer calls for the arena and its season pass.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputQuestBattleArenaDebugRankingAddUser {
  static constexpr auto Endpoint = "quest/battle_arena/debug/ranking_add_user";
  String NodeId;
  std::uint32_t Difficulty{};
  std::uint32_t Number{};
  bool IsRandomScore{};
  std::uint32_t Score{};
};
struct OutputQuestBattleArenaDebugRankingAddUser {};

struct InputQuestBattleArenaDebugRankingDelete {
  static constexpr auto Endpoint = "quest/battle_arena/debug/ranking_delete";
  String NodeId;
};
struct OutputQuestBattleArenaDebugRankingDelete {};

struct InputQuestBattleArenaDebugRankingScore {
  static constexpr auto Endpoint = "quest/battle_arena/debug/ranking_score";
  String NodeId;
  std::uint32_t Difficulty{};
  std::uint32_t Score{};
};
struct OutputQuestBattleArenaDebugRankingScore {};

struct CommonDebugArenaRank {
  String UserId;
  std::uint32_t Score{};
  std::uint32_t Rank{};
  std::uint32_t RankPercentage{};
  String RankName;
};

struct InputQuestBattleArenaDebugRankingShow {
  static constexpr auto Endpoint = "quest/battle_arena/debug/ranking_show";
  String NodeId;
  std::uint32_t Difficulty{};
};
struct OutputQuestBattleArenaDebugRankingShow {
  Array<Ref<CommonDebugArenaRank>> RankingListArray;
};

struct InputQuestBattleArenaDebugRankingTopAddUser {
  static constexpr auto Endpoint = "quest/battle_arena/debug/ranking_top_add_user";
  String NodeId;
  std::uint32_t Difficulty{};
  std::uint32_t Rank{};
};
struct OutputQuestBattleArenaDebugRankingTopAddUser {};

struct InputSeasonPassDebugLevel {
  static constexpr auto Endpoint = "season_pass/debug/level";
  String PassId;
  std::uint32_t Level{};
};
struct OutputSeasonPassDebugLevel {};

struct InputSeasonPassDebugPremium {
  static constexpr auto Endpoint = "season_pass/debug/premium";
  String PassId;
  bool IsPremium{};
};
struct OutputSeasonPassDebugPremium {};

}  // namespace velden
