// The rankings of a raid's members and of the tower's climbers.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonRaidGroupMember;
struct MasterTowerDefeatRankingRecord;
struct OutputTowerRankingDefeatMyRank;
struct TowerPyramidContent;

struct TowerRankings {
  enum class MemberSortType { KILL, DAMAGE, POINT, POWER, FLOOR, COUNT };
  static constexpr const char* SortTypeLabel[] = {"総守護竜討伐数", "総与ダメージ", "討伐pt", "探索隊戦力", "到達階層"};

  // The members of a raid. OwnEntry is the player's; null: none.
  using Members = Array<Ref<CommonRaidGroupMember>>;
  static Members GroupMembers();                    // of the player's group; null: none
  static Members RankedMembers(bool ofLastBattle);  // of the last battle, or else the group's
  static Ref<CommonRaidGroupMember> OwnEntry(bool ofLastBattle);
  static Ref<CommonRaidGroupMember> OwnEntryIn(const Members& rankingArray);
  static std::uint32_t ValueOf(const CommonRaidGroupMember& member, std::uint32_t sortType);
  static Members SortedMembers(const Members& members, std::uint32_t sortType);  // the highest first; never null
  // The class that a rank has in the current tower, or in another. Null: none, as for a rank of 0.
  static Ref<MasterTowerDefeatRankingRecord> DefeatClassOf(std::uint32_t rank, std::uint32_t rankedPlayers);
  static Ref<MasterTowerDefeatRankingRecord> DefeatClassIn(const String& towerId, std::uint32_t rank,
                                                           std::uint32_t rankedPlayers);
  static TowerPyramidContent PyramidContentOf(const OutputTowerRankingDefeatMyRank& mine);
};

}  // namespace velden
