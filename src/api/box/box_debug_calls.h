// The records of the developers' calls that change the box directly. The client sends none of them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonBoxPresent;
struct CommonBoxPresentReceived;

struct InputBoxDebugAdd {
  static constexpr auto Endpoint = "box/debug/add";
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct OutputBoxDebugAdd {};

struct InputBoxDebugAddMulti {
  static constexpr auto Endpoint = "box/debug/add_multi";
  Array<Ref<CommonAllItem>> ItemsArray;
};
struct OutputBoxDebugAddMulti {};

struct InputBoxDebugSub {
  static constexpr auto Endpoint = "box/debug/sub";
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct OutputBoxDebugSub {};

struct InputBoxDebugSubFull {
  static constexpr auto Endpoint = "box/debug/sub_full";
  std::uint32_t ItemType{};
  String ItemId;
};
struct OutputBoxDebugSubFull {};

struct InputBoxDebugCityBlessLevel {
  static constexpr auto Endpoint = "box/debug/city_bless_level";
  String MasterCityId;
  std::uint32_t ToLevel{};
  bool IsAll{};
};
struct OutputBoxDebugCityBlessLevel {};

struct InputBoxDebugRiderLevel {
  static constexpr auto Endpoint = "box/debug/rider_level";
  String MasterRiderId;
  std::uint32_t ToLevel{};
};
struct OutputBoxDebugRiderLevel {};

struct InputBoxDebugRiderPotentialLevel {
  static constexpr auto Endpoint = "box/debug/rider_potential_level";
  String MasterRiderId;
  std::uint32_t ToPotentialLevel{};
  bool IsAll{};
};
struct OutputBoxDebugRiderPotentialLevel {};

struct InputBoxDebugRiderTrueLimitBreak {
  static constexpr auto Endpoint = "box/debug/rider_true_limit_break";
  String MasterRiderId;
  std::uint32_t TrueBreakCount{};
};
struct OutputBoxDebugRiderTrueLimitBreak {};

struct InputBoxDebugRiderTrustLevel {
  static constexpr auto Endpoint = "box/debug/rider_trust_level";
  String MasterRiderCategoryId;
  std::uint32_t ToLevel{};
};
struct OutputBoxDebugRiderTrustLevel {};

struct InputBoxDebugTavrinLevel {
  static constexpr auto Endpoint = "box/debug/tavrin_level";
  String MasterRiderCategoryId;
  String MasterTavrinId;
  std::uint32_t ToLevel{};
};
struct OutputBoxDebugTavrinLevel {};

struct InputBoxDebugTavrinProficiency {
  static constexpr auto Endpoint = "box/debug/tavrin_proficiency";
  String TavrinCategoryId;
  std::uint32_t Level{};
  bool IsAll{};
  bool IsAtEdgeOfLevel{};
};
struct OutputBoxDebugTavrinProficiency {};

struct InputBoxAccessoryDebugAddOldAccessory {
  static constexpr auto Endpoint = "box/accessory/debug/add_old_accessory";
  String MasterAccessoryId;
  std::uint32_t Count{};
};
struct OutputBoxAccessoryDebugAddOldAccessory {};

struct InputBoxAccessoryDebugLevelChange {
  static constexpr auto Endpoint = "box/accessory/debug/level_change";
  String AccessoryId;
  std::uint32_t Level{};
};
struct OutputBoxAccessoryDebugLevelChange {};

struct InputBoxAccessoryDebugLevelChangeAll {
  static constexpr auto Endpoint = "box/accessory/debug/level_change_all";
  std::uint32_t Level{};
};
struct OutputBoxAccessoryDebugLevelChangeAll {};

struct InputBoxAccessoryDebugLevelMaxAll {
  static constexpr auto Endpoint = "box/accessory/debug/level_max_all";
};
struct OutputBoxAccessoryDebugLevelMaxAll {};

struct InputBoxAccessoryDebugSkillChange {
  static constexpr auto Endpoint = "box/accessory/debug/skill_change";
  String AccessoryId;
  String PassiveSkill;
};
struct OutputBoxAccessoryDebugSkillChange {};

struct CommonBoxAccessoryDebugSimulateResult {
  String MasterAccessoryPassiveSkillId;
  String MasterAccessoryPassiveSkillDisplayName;
  std::uint32_t Count{};
};
struct InputBoxAccessoryDebugSkillChangeSimulate {
  static constexpr auto Endpoint = "box/accessory/debug/skill_change_simulate";
  String MasterAccessoryId;
  std::uint32_t TrialCount{};
};
struct OutputBoxAccessoryDebugSkillChangeSimulate {
  Array<Ref<CommonBoxAccessoryDebugSimulateResult>> ResultArray;
};

struct InputBoxPresentDebugAdd {
  static constexpr auto Endpoint = "box/present/debug/add";
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct OutputBoxPresentDebugAdd {
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentReceived>> HistoriesArray;
};

struct CommonDebugPresentItem {
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct InputBoxPresentDebugAddList {
  static constexpr auto Endpoint = "box/present/debug/add_list";
  Array<Ref<CommonDebugPresentItem>> ItemListArray;
};
struct OutputBoxPresentDebugAddList {
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentReceived>> HistoriesArray;
};

struct InputBoxPresentDebugAllAdd {
  static constexpr auto Endpoint = "box/present/debug/all_add";
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t Amount{};
};
struct OutputBoxPresentDebugAllAdd {};

struct InputBoxPresentDebugAllAddClear {
  static constexpr auto Endpoint = "box/present/debug/all_add_clear";
};
struct OutputBoxPresentDebugAllAddClear {};

struct CommonDebugSharedPresent {
  std::uint32_t AllPresentId{};
  std::uint64_t StartDatetime{};
  std::uint64_t EndDatetime{};
  Array<Ref<CommonAllItem>> ItemsArray;
  String Message;
  std::uint32_t PresentType{};
  std::uint32_t TargetOsType{};
  bool ForAlreadyCreatedUser{};
  std::uint32_t DaysToReceive{};
  std::uint64_t PresentUpdateAt{};
};
struct InputBoxPresentDebugAllAddList {
  static constexpr auto Endpoint = "box/present/debug/all_add_list";
};
struct OutputBoxPresentDebugAllAddList {
  Array<Ref<CommonDebugSharedPresent>> DistributePresentListArray;
  std::uint64_t LastReceivedAt{};
};

struct InputBoxPresentDebugClear {
  static constexpr auto Endpoint = "box/present/debug/clear";
  std::uint32_t AllPresentReceivedRecords{};
};
struct OutputBoxPresentDebugClear {
  Array<Ref<CommonBoxPresent>> ReceivablesArray;
  Array<Ref<CommonBoxPresentReceived>> HistoriesArray;
};

}  // namespace velden
