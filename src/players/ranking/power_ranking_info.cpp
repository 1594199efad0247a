#include "players/ranking/power_ranking_info.h"

#include "api/shared/page_info.h"
#include "engine/objects/game_object.h"

namespace velden {

std::uint32_t PowerRankingListInfo::LastPage() const {
  if (!PageInfo || PageInfo->PerPage <= 0) return 1;
  auto perPage = static_cast<std::uint32_t>(PageInfo->PerPage);
  std::uint32_t ranked = OutOfRangeRank ? std::min(OutOfRangeRank, PageInfo->Count) : PageInfo->Count;
  return std::max(1u, ranked / perPage + (ranked % perPage ? 1 : 0));
}

PowerRankingInfo PowerRankingListInfo::RowOf(const Ref<CommonCombatPowerRankingInfo>& entry,
                                             POWER_RANKING_TYPE type) const {
  return {.info = entry,
          .MyGameId = MyData ? MyData->UserId : "",
          .RankingType = type,
          .IsOutOfRange = type != POWER_RANKING_TYPE::FRIEND && IsOutOfRange(*entry)};
}

}  // namespace velden
