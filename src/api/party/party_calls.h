// The calls that read and change parties. A party type is an EnumPartyType; set numbers and orders count from 1.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllWordCheckResult;
struct CommonPartyPlan;
struct CommonPartyFreeSkill;
struct CommonPartyInfo;

struct InputPartyList {
  static constexpr auto Endpoint = "party/list";
  std::uint32_t PartyType{};
};
struct OutputPartyList {
  Array<Ref<CommonPartyInfo>> PartyListArray;
};

struct InputPartyGet {
  static constexpr auto Endpoint = "party/get";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
};
struct OutputPartyGet {
  Ref<CommonPartyInfo> Party;
};

struct InputPartySetParty {
  static constexpr auto Endpoint = "party/set/party";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
  String Name;
  String MemoryStone;
  String PartySkill;
};
struct OutputPartySetParty {
  Ref<CommonPartyInfo> Party;
  Ref<CommonAllWordCheckResult> CheckResult;  // for the name
};

struct InputPartySetTag {
  static constexpr auto Endpoint = "party/set/tag";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
  std::uint32_t TagOrder{};
  String RiderId;  // NoId empties the tag
  String TavrinId;
  Array<String> TagPassiveSkillListArray;  // those that the pair can use; the server keeps them with the tag
};
struct OutputPartySetTag {
  Ref<CommonPartyInfo> Party;
};

struct InputTutorialPartySetTag {
  static constexpr auto Endpoint = "tutorial/party/set/tag";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
  std::uint32_t TagOrder{};
  String RiderId;
  String TavrinId;
};
struct OutputTutorialPartySetTag {
  Ref<CommonPartyInfo> Party;
  std::uint32_t TutorialStep{};
};

struct InputPartySetActiveSkills {
  static constexpr auto Endpoint = "party/set/active_skills";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
  std::uint32_t TagOrder{};
  String RiderActiveSkillId;
  String TavrinActiveSkill1Id;
  String TavrinActiveSkill2Id;
  String TagActiveSkillId;
  Array<Ref<CommonPartyFreeSkill>> FreeSkillListArray;
};
struct OutputPartySetActiveSkills {
  Ref<CommonPartyInfo> Party;
};

struct InputPartySetCityBless {
  static constexpr auto Endpoint = "party/set/city_bless";
  std::uint32_t PartyType{};
  std::uint32_t PartySetNo{};
  std::uint32_t TagOrder{};
  String CityBless;
};
struct OutputPartySetCityBless {
  Ref<CommonPartyInfo> Party;
};

struct InputPartySetBulk {
  static constexpr auto Endpoint = "party/set/bulk";
  static constexpr std::uint32_t AutoEdit = 1, Paste = 2;
  Ref<CommonPartyPlan> Party;
  std::uint32_t UserAction{};
};
struct OutputPartySetBulk {
  Ref<CommonPartyInfo> Party;
};

// For developers' tools. Nothing sends it, and it has no wire form.
struct InputPartyDebugEquipAccessoryOnRider {
  static constexpr auto Endpoint = "party/debug/equip_accessory_on_rider";
};
struct OutputPartyDebugEquipAccessoryOnRider {};

}  // namespace velden
