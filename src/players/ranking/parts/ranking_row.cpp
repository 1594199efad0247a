#include "players/ranking/parts/ranking_row.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingRow)

void PowerRankingRow::SetInfo(const PowerRankingInfo& info, bool isMyPlayer, bool isProfileBtn) {
  ShowPlayer(PlayerOfRow::In(info.info), {.location = info.LocationId,
                                          .hasProfile = isProfileBtn,
                                          .profile = {.opener = info.Opener},
                                          .showsTagWithoutEmblem = false});
  ShowLevel(info.info->PlayerLevel);
  _imgFocus->SetActive(!isMyPlayer && info.info->UserId == info.MyGameId);
  ShowRank(info.info->Rank, info.IsOutOfRange);
}

}  // namespace velden
