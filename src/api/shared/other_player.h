// Another player, as lists show him.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonOtherSummary {
  String UserId;
  String PlayerName;
  std::uint32_t PlayerLevel{};
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t MaxTotalCombatPower{};
  String MasterEmblemId;
  std::uint32_t Relation{};  // EnumRelation
  std::uint32_t TotalLikedCount{};
};

}  // namespace velden
