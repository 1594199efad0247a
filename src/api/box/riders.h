// Owned riders.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonRiderCombatPower;

struct CommonBoxRider {
  String MasterRiderCategoryId;
  std::uint32_t Rarity{};
  String Rider;  // the master id
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
  std::uint32_t Trust{};
  std::uint32_t TrueBreakCount{};
  std::uint32_t PotentialLevel{};
  Ref<CommonAllParameter> Parameter;
  Ref<CommonRiderCombatPower> CombatPower;
};

struct CommonRiderCombatPower {
  std::uint32_t RiderCombatPower{};
  String BestTavrin;
  std::uint32_t BestTagCombatPower{};
};

struct CommonBoxRiderCategory {
  String MasterRiderCategoryId;
  Array<Ref<CommonBoxRider>> RidersArray;
};

}  // namespace velden
