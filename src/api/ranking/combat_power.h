// Rankings by total combat power.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonCombatPowerGroupRankingResultInfo;

struct CommonCombatPowerRankingInfo {
  String UserId;
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t MaxTotalCombatPower{};
  String MasterEmblemId;
  std::uint32_t Relation{};
  std::uint32_t TotalLikedCount{};
  std::uint32_t Rank{};
};

struct CommonCombatPowerGroupRankingInfo {
  bool HasJoined{};
  bool IsFirstJoin{};
  std::uint32_t Grade{};
  std::uint64_t Start{};
  std::uint64_t End{};
  Ref<CommonCombatPowerGroupRankingResultInfo> GroupRankingResultInfo;
};

struct CommonCombatPowerGroupRankingResultInfo {
  std::uint32_t Rank{};
  Array<Ref<CommonAllItem>> RewardsArray;
  std::uint32_t Grade{};
  std::uint64_t Start{};
  std::uint64_t End{};
};

}  // namespace velden
