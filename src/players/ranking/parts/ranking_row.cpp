#include "players/ranking/parts/ranking_row.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingRow)

void PowerRankingRow::Set(const PowerRankingEntry& info, bool isAboveList, bool hasProfile) {
  ShowPlayer(PlayerOfRow::In(info.info), {.location = info.LocationId,
                                          .hasProfile = hasProfile,
                                          .profile = {.opener = info.Opener},
                                          .showsTagWithoutEmblem = false});
  ShowLevel(info.info->PlayerLevel);
  _imgFocus->SetActive(!isAboveList && info.info->UserId == info.OwnUserId);
  ShowRank(info.info->Rank, info.IsOutOfRange);
}

}  // namespace velden
