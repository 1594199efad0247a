// The records of the calls that move, name and raise tavrins. A tavrin is in its rider's stock or stable.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonAllWordCheckResult;
struct CommonBoxTavrinsOfRider;
struct CommonBoxTavrin;
struct CommonProficiencyCapRise;
struct CommonSpeciesProficiency;

struct InputBoxRiderTavrinSetStock {
  static constexpr auto Endpoint = "box/rider/tavrin/set_stock";
  String RiderCategoryId;
  String TavrinId;
  std::uint32_t SlotNo{};
};
struct OutputBoxRiderTavrinSetStock {
  Ref<CommonBoxTavrinsOfRider> Stock;
};

struct InputBoxRiderTavrinStable {
  static constexpr auto Endpoint = "box/rider/tavrin/stable";
  String RiderCategoryId;
};
struct OutputBoxRiderTavrinStable {
  Ref<CommonBoxTavrinsOfRider> Tavrins;
};

struct InputBoxRiderTavrinSendStable {
  static constexpr auto Endpoint = "box/rider/tavrin/send_stable";
  String RiderCategoryId;
  Array<std::uint32_t> SlotListArray;
};
struct OutputBoxRiderTavrinSendStable {
  Ref<CommonBoxTavrinsOfRider> Stock;
};

struct InputBoxRiderTavrinSetName {
  static constexpr auto Endpoint = "box/rider/tavrin/set_name";
  String RiderCategoryId;
  String TavrinId;
  String NickName;
};
struct OutputBoxRiderTavrinSetName {
  Ref<CommonAllWordCheckResult> CheckResult;
};

struct InputBoxRiderTavrinLevelup {
  static constexpr auto Endpoint = "box/rider/tavrin/levelup";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderTavrinLevelup {
  Ref<CommonBoxTavrin> Tavrin;
  Array<Ref<CommonAllItem>> RewardItemsArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputTutorialBoxRiderTavrinLevelup {
  static constexpr auto Endpoint = "tutorial/box/rider/tavrin/levelup";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t ToLevel{};
};
struct OutputTutorialBoxRiderTavrinLevelup {
  Ref<CommonBoxTavrin> Tavrin;
  std::uint32_t TutorialStep{};
  Array<Ref<CommonAllItem>> RewardItemsArray;
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputBoxRiderTavrinLimitBreak {
  static constexpr auto Endpoint = "box/rider/tavrin/limit_break";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t BreakCount{};  // by how many levels the cap rises
};
struct OutputBoxRiderTavrinLimitBreak {
  Ref<CommonBoxTavrin> Tavrin;
};

struct InputBoxRiderTavrinTransplant {
  static constexpr auto Endpoint = "box/rider/tavrin/transplant";
  String FromMasterRiderCategoryId;
  String MasterTavrinId;
  String ToMasterRiderCategoryId;
};
struct OutputBoxRiderTavrinTransplant {
  std::uint32_t Place{};  // 1: the new rider's stock; 2: his stable
};

struct InputBoxRiderTavrinProficiencyLimitBreak {
  static constexpr auto Endpoint = "box/rider/tavrin/proficiency_limit_break";
  String MasterTavrinCategoryId;
  std::uint32_t BreakCount{};
};
struct OutputBoxRiderTavrinProficiencyLimitBreak {
  Ref<CommonSpeciesProficiency> TavrinProficiency;
};

struct InputProficiencyTavrinProficiencyCheckLimitRelease {
  static constexpr auto Endpoint = "proficiency/tavrin_proficiency/check_limit_release";
};
struct OutputProficiencyTavrinProficiencyCheckLimitRelease {
  Ref<CommonProficiencyCapRise> TavrinProficiencyLimitLevel;
};

struct InputProficiencyTavrinProficiencyViewLimitRelease {
  static constexpr auto Endpoint = "proficiency/tavrin_proficiency/view_limit_release";
  std::uint32_t LimitLevel{};
};
struct OutputProficiencyTavrinProficiencyViewLimitRelease {};

// The client does not send the following.
struct InputBoxRiderTavrinStock {
  static constexpr auto Endpoint = "box/rider/tavrin/stock";
};
struct OutputBoxRiderTavrinStock {
  Array<Ref<CommonBoxTavrinsOfRider>> TavrinsArray;
};

struct InputBoxRiderTavrinInfoByRiderCategories {
  static constexpr auto Endpoint = "box/rider/tavrin/info_by_rider_categories";
  Array<String> MasterRiderCategoryIdListArray;
};
struct OutputBoxRiderTavrinInfoByRiderCategories {
  Array<Ref<CommonBoxTavrinsOfRider>> TavrinsArray;
};

struct InputBoxRiderTavrinActiveSkillLevelup {
  static constexpr auto Endpoint = "box/rider/tavrin/active_skill_levelup";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  String ActiveSkillId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderTavrinActiveSkillLevelup {
  Ref<CommonBoxTavrin> Tavrin;
};

struct InputBoxRiderTavrinTagSkillLevelup {
  static constexpr auto Endpoint = "box/rider/tavrin/tag_skill_levelup";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  String TagSkillId;
  std::uint32_t ToLevel{};
};
struct OutputBoxRiderTavrinTagSkillLevelup {
  Ref<CommonBoxTavrin> Tavrin;
};

}  // namespace velden
