#include "api/ranking/combat_power_calls.h"

#include "api/ranking/combat_power.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "net/answer_check.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(CombatPowerList)
VELDEN_API(CombatPowerListAtMe)
VELDEN_API(CombatPowerListGroup)
VELDEN_API(CombatPowerJoinGroup)
VELDEN_API(CombatPowerDebugAddDummyUser)
VELDEN_API(CombatPowerDebugChangeGrade)
VELDEN_API(CombatPowerDebugDelete)

// A player who is not ranked may have any index.
void OutputCombatPowerList::Check() const {
  CheckWhole(PageInfo);
  CheckWhole(OwnEntry);
  CheckWhole(RankingInfosArray);
  CheckThat(PageInfo->PerPage > 0, "a page of the ranking holds no rows");
  CheckThat(MyIndex < PageInfo->Count || IsUnranked(*OwnEntry), "MyIndex is beyond the ranking");
}

std::uint32_t OutputCombatPowerList::MyPage() const {
  return PageInfo->PerPage > 0 ? MyIndex / static_cast<std::uint32_t>(PageInfo->PerPage) + 1 : 1;
}

bool OutputCombatPowerList::IsUnranked(const CommonCombatPowerRankingInfo& row) const {
  return !row.Rank || (LastRank && row.Rank > LastRank) || row.MaxTotalCombatPower <= HighestUnrankedPower;
}

}  // namespace velden
