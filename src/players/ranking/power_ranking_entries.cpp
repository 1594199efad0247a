#include "players/ranking/power_ranking_entries.h"

#include "api/shared/page_info.h"

namespace velden {

std::uint32_t PowerRankingList::LastPage() const {
  CommonAllPageInfo ranked = *PageInfo;
  if (LastRank) ranked.Count = std::min(LastRank, ranked.Count);
  return ranked.LastPage();
}

PowerRankingEntry PowerRankingList::RowOf(const Ref<CommonCombatPowerRankingInfo>& entry, PowerRankingKind type) const {
  return {.player = entry,
          .OwnUserId = OwnEntry ? OwnEntry->UserId : "",
          .RankingType = type,
          .IsUnranked = type != PowerRankingKind::FRIEND && IsUnranked(*entry)};
}

}  // namespace velden
