// Standings in the arena, as its screens keep them.
#pragma once
#include "players/profile/open_profile.h"
#include "state/home/pyramid_content.h"

namespace velden {

enum class EnumLocationId : std::int32_t;
enum class EnumQuestBattleArenaDifficulty : std::int32_t;
struct OutputQuestBattleArenaRankingHeader;

struct ArenaStanding {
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
};

struct ArenaStandings {
  std::uint32_t HighestOpenLeague{};  // the highest league open to the player
  List<Ref<ArenaStanding>> ByLeague = List<Ref<ArenaStanding>>::Empty();

  static Ref<ArenaStandings> Of(const OutputQuestBattleArenaRankingHeader& answer);
};

// A row of a ranking's list.
struct ArenaRankingEntry {
  Ref<ArenaStanding> Standing;
  bool IsMine{};  // the player's own
  EnumLocationId LocationId{};
  ProfileOptions Profile{};  // for the profile that the row opens
};

bool AreRanksPublic(const String& nodeId);  // not before its ranking begins, nor while it is counted after the end

// What the pyramid shows of a player's place in a league. Rank 0 has no mark, and final results have no goal.
PyramidContent ArenaPyramidOf(const String& nodeId, EnumQuestBattleArenaDifficulty league, std::uint32_t rank,
                              std::uint32_t rankedPlayers, bool isFinal);

}  // namespace velden
