// The records of the calls that raise riders and ask for them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonBoxCityBless;
struct CommonBoxRider;
struct CommonBoxRiderCategory;

struct InputBoxRiderLevelup {
  static constexpr auto Endpoint = "box/rider/levelup";
  String MasterRiderId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderLevelup {
  Ref<CommonBoxRider> Rider;
  Ref<CommonBoxCityBless> CityBless;
  Array<Ref<CommonAllItem>> RewardItemsArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputTutorialBoxRiderLevelup {
  static constexpr auto Endpoint = "tutorial/box/rider/levelup";
  String MasterRiderId;
  std::uint32_t ToLevel{};
};
struct OutputTutorialBoxRiderLevelup {
  Ref<CommonBoxRider> Rider;
  Ref<CommonBoxCityBless> CityBless;
  std::uint32_t TutorialStep{};
  Array<Ref<CommonAllItem>> RewardItemsArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputBoxRiderLimitBreak {
  static constexpr auto Endpoint = "box/rider/limit_break";
  String MasterRiderId;
  std::uint32_t BreakCount{};  // by how many levels the cap rises
};
struct OutputBoxRiderLimitBreak {
  Ref<CommonBoxRider> Rider;
};

struct InputBoxRiderTrueLimitBreak {
  static constexpr auto Endpoint = "box/rider/true_limit_break";
  String MasterRiderId;
  std::uint32_t TrueBreakCount{};  // the count to reach
};
struct OutputBoxRiderTrueLimitBreak {
  Ref<CommonBoxRider> Rider;
};

struct InputBoxRiderPotentialLevelup {
  static constexpr auto Endpoint = "box/rider/potential_levelup";
  String MasterRiderId;
  std::uint32_t ToPotentialLevel{};
};
struct OutputBoxRiderPotentialLevelup {
  Ref<CommonBoxRider> Rider;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputBoxRiderTrustLevelup {
  static constexpr auto Endpoint = "box/rider/trust_levelup";
  String MasterRiderCategoryId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderTrustLevelup {
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputTutorialForcedOperationBoxRiderTrustLevelup {
  static constexpr auto Endpoint = "tutorial/forced_operation/box/rider/trust_levelup";
  String MasterRiderCategoryId;
  std::uint32_t ToLevel{};
};
struct OutputTutorialForcedOperationBoxRiderTrustLevelup {
  Array<std::uint32_t> CompletedOperationsArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputBoxRiderInfo {
  static constexpr auto Endpoint = "box/rider/info";
  Array<String> MasterRiderIdListArray;
};
struct OutputBoxRiderInfo {
  Array<Ref<CommonBoxRider>> BoxRiderArray;
};

struct InputBoxRiderInfoByCategories {
  static constexpr auto Endpoint = "box/rider/info_by_categories";
  Array<String> MasterRiderCategoryIdListArray;
};
struct OutputBoxRiderInfoByCategories {
  Array<Ref<CommonBoxRiderCategory>> BoxRiderCategoriesArray;
};

// The client does not send this one.
struct InputBoxRiderActiveSkillLevelup {
  static constexpr auto Endpoint = "box/rider/active_skill_levelup";
  String MasterRiderId;
  String ActiveSkillId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderActiveSkillLevelup {
  Ref<CommonBoxRider> Rider;
};

}  // namespace velden
