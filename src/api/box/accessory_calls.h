// The records of the calls that equip, improve, sell and protect accessories.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonBoxAccessory;
struct CommonBoxAccessorySlot;

struct InputBoxAccessorySet {
  static constexpr auto Endpoint = "box/accessory/set";
  Array<Ref<CommonBoxAccessorySlot>> SlotsArray;
  std::uint32_t EquipAction{};  // EquipAction
  std::uint32_t PartyType{};    // EnumPartyType
  std::uint32_t PartySetNo{};
  std::uint32_t TagOrder{};  // from 1
};
struct OutputBoxAccessorySet {};

struct InputBoxAccessoryLevelup {
  static constexpr auto Endpoint = "box/accessory/levelup";
  std::uint32_t MaterialKind{};  // 1: items; 2: accessories
  String AccessoryId;
  Array<Ref<CommonAllItem>> MaterialsArray;
};
struct OutputBoxAccessoryLevelup {
  bool IsSuccess{};
  std::uint32_t AfterLevel{};
  std::uint32_t MaxTotalCombatPower{};
  std::uint32_t TotalCombatPower{};
  std::uint32_t TotalCombatPowerBefore{};
};

struct InputBoxAccessorySkillBulk {
  static constexpr auto Endpoint = "box/accessory/skill_bulk";
  String AccessoryId;
  Array<String> AcceptedSkillIdsArray;  // any of them will do
  Ref<CommonAllItem> MaterialInfo;
};
struct OutputBoxAccessorySkillBulk {
  Ref<CommonBoxAccessory> Accessory;
  std::int32_t Remaining{};  // materials that are left
};

struct InputBoxAccessorySell {
  static constexpr auto Endpoint = "box/accessory/sell";
  Array<Ref<CommonAllItem>> SellListArray;
};
struct OutputBoxAccessorySell {};

struct InputBoxAccessoryProtect {
  static constexpr auto Endpoint = "box/accessory/protect";
  String AccessoryId;
  std::uint32_t Location{};  // AccessoryMenu
};
struct OutputBoxAccessoryProtect {};

struct InputBoxAccessoryUnprotect {
  static constexpr auto Endpoint = "box/accessory/unprotect";
  String AccessoryId;
  std::uint32_t Location{};  // AccessoryMenu
};
struct OutputBoxAccessoryUnprotect {};

}  // namespace velden
