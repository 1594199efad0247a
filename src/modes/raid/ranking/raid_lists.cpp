#include "modes/raid/ranking/raid_lists.h"

#include "state/modes/tower_rankings.h"

namespace velden {

VELDEN_COMPONENT(RaidRankingList, "RaidDamageRankingVerticalViewController")
VELDEN_COMPONENT(RaidDamageLogList, "RaidDamageLogVerticalViewController")
VELDEN_COMPONENT(RaidDefeatMissionList, "RaidDefeatMissionVerticalViewController")

void FillRow(const Component& cell, const RaidRankingEntry& member) {
  auto* row = cell.Get<RaidRankingRow>();
  row->ResetLoading();
  row->Set(member);
}

void FillRow(const Component& cell, const RaidAttack& attack) {
  auto* row = cell.Get<RaidDamageLogRow>();
  row->ResetLoading();
  row->Set(attack);
}

void FillRow(const Component& cell, const DefeatMission& mission) { cell.Get<RaidDefeatMissionRow>()->Set(mission); }

void RaidRankingList::SetMembers(const TowerRankings::Members& members, std::uint32_t sortType,
                                 ProfileOptions profile) {
  auto rows = List<RaidRankingEntry>::Empty();
  std::uint32_t rank = 0;
  for (auto& member : TowerRankings::SortedMembers(members, sortType)) rows.Add({member, sortType, ++rank, profile});
  Set(rows);
}

}  // namespace velden
