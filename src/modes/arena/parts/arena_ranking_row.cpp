#include "modes/arena/parts/arena_ranking_row.h"

#include "engine/objects/templates.h"
#include "modes/arena/arena_standings.h"

namespace velden {

VELDEN_COMPONENT(ArenaRankingRow)

void ArenaRankingRow::Set(const ArenaRankingEntry& entry, bool isAboveList) {
  const ArenaStanding& player = *entry.Standing;
  ShowPlayer(PlayerOfRow::From(entry.Standing), {.location = entry.LocationId,
                                                 .hasProfile = !isAboveList,
                                                 .profileNeedsTag = false,
                                                 .profileNeedsEmblem = false,
                                                 .profile = entry.Profile});
  ShowLevel(player.UserLevel);
  ShowRank(player.Rank);
  _scoreValueText->text = player.Difficulty ? ToText(player.Score) : "---";
  _focusFrame->SetActive(!isAboveList && entry.IsMine);
}

}  // namespace velden
