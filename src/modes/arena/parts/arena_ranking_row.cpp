#include "modes/arena/parts/arena_ranking_row.h"

#include "engine/objects/templates.h"
#include "modes/arena/battle_arena_ranking.h"

namespace velden {

VELDEN_COMPONENT(ArenaRankingRow)

void ArenaRankingRow::Set(const ArenaRankingEntry& info, bool isAboveList) {
  const ArenaStanding& player = *info.RankingInfo;
  ShowPlayer(PlayerOfRow::In(info.RankingInfo), {.location = info.LocationId,
                                                 .hasProfile = !isAboveList,
                                                 .profileNeedsTag = false,
                                                 .profileNeedsEmblem = false,
                                                 .profile = info.Profile});
  ShowLevel(player.UserLevel);
  ShowRank(player.Rank);
  _turnTextCount->text = player.Difficulty ? ToText(player.Score) : "---";
  _imgFocus->SetActive(!isAboveList && info.IsMine);
}

}  // namespace velden
