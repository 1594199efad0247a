// Who stands where: in the raid group, in the tower's ranking of defeats, and among its fastest climbers.
#include "state/modes/tower_rankings.h"

#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "basics/utility.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_pyramid_content.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

List<Ref<MasterTowerDefeatRankingRecord>> DefeatClasses(const String& towerId) {
  auto tower = RowOf<MasterTower>(towerId);
  return RowsOrNone<MasterTowerDefeatRanking>(tower ? tower->MasterTowerDefeatRankingId : "");
}

}  // namespace

TowerRankings::Members TowerRankings::GroupMembers() {
  return TowerCommon::state->RaidGroups.Count() ? TowerCommon::state->RaidGroups[0]->MembersArray : Members();
}

TowerRankings::Members TowerRankings::RankedMembers(bool ofLastBattle) {
  return ofLastBattle ? TowerCommon::state->LastRaidBattleEnd->RankingArray : GroupMembers();
}

Ref<CommonRaidGroupMember> TowerRankings::OwnEntry(bool ofLastBattle) {
  Members battle = RankedMembers(/*ofLastBattle=*/true);
  bool isRanked = ofLastBattle && !battle.IsNull() && battle.Length();
  return OwnEntryIn(isRanked ? battle : GroupMembers());
}

Ref<CommonRaidGroupMember> TowerRankings::OwnEntryIn(const Members& rankingArray) {
  if (!rankingArray.IsNull())
    for (auto& member : rankingArray)
      if (member->UserId == VeldenManager::state->userId) return member;
  return nullptr;
}

std::uint32_t TowerRankings::ValueOf(const CommonRaidGroupMember& member, std::uint32_t sortType) {
  switch (static_cast<MemberSortType>(sortType)) {
    case MemberSortType::KILL:
      return member.DefeatNum;
    case MemberSortType::POINT:
      return member.DefeatPoint;
    case MemberSortType::POWER:
      return member.RegularTagCombatPower;
    case MemberSortType::FLOOR:
      return member.Floor;
    default:
      return member.Damage;
  }
}

TowerRankings::Members TowerRankings::SortedMembers(const Members& members, std::uint32_t sortType) {
  auto sorted = members.IsNull() ? Members::Empty() : List<Ref<CommonRaidGroupMember>>(members).ToArray();
  sorted.Sort([=](auto& a, auto& b) { return ValueOf(*a, sortType) > ValueOf(*b, sortType); });
  return sorted;
}

Ref<MasterTowerDefeatRankingRecord> TowerRankings::DefeatClassOf(std::uint32_t rank, std::uint32_t rankedPlayers) {
  return DefeatClassIn(TowerCommon::CurrentTowerId(), rank, rankedPlayers);
}

Ref<MasterTowerDefeatRankingRecord> TowerRankings::DefeatClassIn(const String& towerId, std::uint32_t rank,
                                                                 std::uint32_t rankedPlayers) {
  if (!rank) return nullptr;
  auto classes = DefeatClasses(towerId);
  auto* found =
      classes.Find([&](auto& row) { return row->RankLower >= Utility::RankPerTenThousand(rank, rankedPlayers); });
  return found ? *found : nullptr;
}

TowerPyramidContent TowerRankings::PyramidContentOf(const OutputTowerRankingDefeatMyRank& mine) {
  TowerPyramidContent info;
  info.NodeId = TowerCommon::CurrentTowerId();
  info.PlayerRank = mine.Rank;
  info.RankingMax = mine.RankingMax;
  info.MyScore = mine.Score;
  info.MyTopShare = Utility::RankPerTenThousand(mine.Rank, mine.RankingMax);
  info.NextRankScore = mine.NextRankScore;
  for (auto& row : DefeatClasses(info.NodeId)) {
    info.ClassTopShares.Add(row->RankLower);
    if (row->RankLower < info.MyTopShare) info.TargetTopShare = row->RankLower;
  }
  if (auto own = DefeatClassOf(mine.Rank, mine.RankingMax)) info.RankClassName = own->RankingClassName;
  return info;
}

}  // namespace velden
