// The calls of the rankings by combat power: of all players, and of a group for a period.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllPageInfo;
struct CommonCombatPowerRankingInfo;

struct InputCombatPowerList {
  static constexpr auto Endpoint = "combat_power/list";
  std::uint32_t Page{};  // from 1
};
struct OutputCombatPowerList {
  Ref<CommonAllPageInfo> PageInfo;
  Ref<CommonCombatPowerRankingInfo> OwnEntry;
  std::uint32_t MyIndex{};  // in the whole ranking, from 0
  Array<Ref<CommonCombatPowerRankingInfo>> RankingInfosArray;
  std::uint32_t LastRank{};  // the last rank that is given; 0: all players are ranked
  std::uint32_t HighestUnrankedPower{};

  void Check() const;            // throws BrokenData
  std::uint32_t MyPage() const;  // from 1
  bool IsUnranked(const CommonCombatPowerRankingInfo& row) const;
};

struct InputCombatPowerListAtMe {  // the page that holds the player
  static constexpr auto Endpoint = "combat_power/list_at_me";
};
using OutputCombatPowerListAtMe = OutputCombatPowerList;

struct InputCombatPowerListGroup {
  static constexpr auto Endpoint = "combat_power/list_group";
  bool OfPreviousPeriod{};
};
struct OutputCombatPowerListGroup {
  std::uint32_t Grade{};  // 0: none
  std::uint64_t Start{};
  std::uint64_t End{};
  Ref<CommonCombatPowerRankingInfo> OwnEntry;  // Rank 0: the player takes no part
  Array<Ref<CommonCombatPowerRankingInfo>> RankingInfosArray;
};

struct InputCombatPowerJoinGroup {
  static constexpr auto Endpoint = "combat_power/join_group";
};
using OutputCombatPowerJoinGroup = OutputCombatPowerListGroup;

// ---- for debugging the servers; the client sends none of them

struct InputCombatPowerDebugAddDummyUser {
  static constexpr auto Endpoint = "combat_power/debug/add_dummy_user";
  std::uint32_t Amount{};
  std::uint32_t CombatPower{};
  bool IsGroupJoin{};
};
struct OutputCombatPowerDebugAddDummyUser {};

struct InputCombatPowerDebugChangeGrade {
  static constexpr auto Endpoint = "combat_power/debug/change_grade";
  std::uint32_t Grade{};
};
struct OutputCombatPowerDebugChangeGrade {};

struct InputCombatPowerDebugDelete {
  static constexpr auto Endpoint = "combat_power/debug/delete";
};
struct OutputCombatPowerDebugDelete {};

}  // namespace velden
