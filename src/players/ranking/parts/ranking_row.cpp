#include "players/ranking/parts/ranking_row.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingRow)

void PowerRankingRow::Set(const PowerRankingEntry& entry, bool isAboveList, bool hasProfile) {
  ShowPlayer(PlayerOfRow::From(entry.player), {.location = entry.LocationId,
                                               .hasProfile = hasProfile,
                                               .profile = {.opener = entry.Opener},
                                               .showsTagWithoutEmblem = false});
  ShowLevel(entry.player->PlayerLevel);
  _focusFrame->SetActive(!isAboveList && entry.player->UserId == entry.OwnUserId);
  ShowRank(entry.player->Rank, entry.IsUnranked);
}

}  // namespace velden
