// The lists of a raid's group: its members, their attacks and their missions.
#pragma once
#include "frame/lists/vertical_list.h"
#include "modes/raid/parts/ranking_rows.h"
#include "state/modes/tower_rankings.h"

namespace velden {

void FillRow(const Component& cell, const RaidRankingEntry& member);
void FillRow(const Component& cell, const RaidAttack& attack);
void FillRow(const Component& cell, const DefeatMission& mission);

template <class Item>
class RaidList : public VerticalListOf<Item> {
  class Cell : public ListCellOf<Item> {
    void ShowItem(const Item& item) override { FillRow(*this, item); }
  };
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<Cell>(); }
};

class RaidRankingList : public RaidList<RaidRankingEntry> {
 public:
  // Sorted by a TowerRankings::MemberSortType, the highest first. Each row shows that value.
  void SetMembers(const TowerRankings::Members& members, std::uint32_t sortType, ProfileOptions profile = {});
};

class RaidDamageLogList : public RaidList<RaidAttack> {};
class RaidDefeatMissionList : public RaidList<DefeatMission> {};

}  // namespace velden
