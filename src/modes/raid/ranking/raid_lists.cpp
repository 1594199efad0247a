#include "modes/raid/ranking/raid_lists.h"

#include "state/modes/tower_rankings.h"

namespace velden {

VELDEN_COMPONENT(RaidDamageRankingVerticalViewController)
VELDEN_COMPONENT(RaidDamageLogVerticalViewController)
VELDEN_COMPONENT(RaidDefeatMissionVerticalViewController)

void FillRow(const Component& cell, const RaidDamageRankingInfo& member) {
  auto* row = cell.Get<RaidRankingRow>();
  row->ResetLoading();
  row->SetInfo(member);
}

void FillRow(const Component& cell, const RaidDamageLogInfo& attack) {
  auto* row = cell.Get<RaidDamageLogRow>();
  row->ResetLoading();
  row->SetInfo(attack);
}

void FillRow(const Component& cell, const RaidDefeatMissionInfo& mission) {
  cell.Get<RaidDefeatMissionRow>()->Set(mission);
}

void RaidDamageRankingVerticalViewController::SetMembers(const TowerRankings::Members& members, std::uint32_t sortType,
                                                         ProfileOptions profile) {
  auto rows = List<RaidDamageRankingInfo>::Empty();
  std::uint32_t rank = 0;
  for (auto& member : TowerRankings::SortedMembers(members, sortType)) rows.Add({member, sortType, ++rank, profile});
  Set(rows);
}

}  // namespace velden
