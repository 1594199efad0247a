// What climbing a tower and defeating its guardian dragons bring.
#pragma once
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

using MasterTowerRewardSetRecord = ItemSetRecord;
struct MasterTowerRewardSet : ItemSet<MasterTowerRewardSet> {};

// A bracket of the ranking by defeat points, the best first. Ranks are parts of the whole ranking, per 10,000.
struct MasterTowerDefeatRankingRecord {
  String Id;
  std::uint32_t RankUpper{};  // the bracket begins below it
  std::uint32_t RankLower{};  // and ends with this
  VELDEN_LINK(MasterTowerRewardSetId, MasterTowerRewardSet)
  String RankingClassName;
};
struct MasterTowerDefeatRanking
    : Table<MasterTowerDefeatRanking, &MasterTowerDefeatRankingRecord::Id, &MasterTowerDefeatRankingRecord::RankUpper> {
};

struct MasterTowerDefeatMissionRecord {  // the fewest defeats first
  String Id;
  std::uint32_t DefeatNum{};
  std::uint32_t Value{};  // a bonus on defeat points, per 10,000; those of all cleared missions add up
  String DisplayName;
};
struct MasterTowerDefeatMission
    : Table<MasterTowerDefeatMission, &MasterTowerDefeatMissionRecord::Id, &MasterTowerDefeatMissionRecord::DefeatNum> {
};

struct MasterTowerDefeatPointMissionRecord {
  String Id;
  std::uint32_t DefeatPoint{};
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
};
struct MasterTowerDefeatPointMission : Table<MasterTowerDefeatPointMission, &MasterTowerDefeatPointMissionRecord::Id,
                                             &MasterTowerDefeatPointMissionRecord::DefeatPoint> {};

struct MasterTowerTopClimberRecord {  // for those who reach the top floor first
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(MasterTowerRewardSetId, MasterTowerRewardSet)
};
struct MasterTowerTopClimber : Table<MasterTowerTopClimber, &MasterTowerTopClimberRecord::Id> {};

}  // namespace velden
