// Parties: three tags of a rider and a tavrin each, with what they carry.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct CommonBoxAccessorySlot;
struct CommonPartyPlanRider;
struct CommonPartyPlanTag;
struct CommonPartyPlanTavrin;
struct CommonPartyFreeSkill;
struct CommonPartyRider;
struct CommonPartyTag;
struct CommonPartyTavrin;

VELDEN_ENUM(EnumPartyType, NONE, QUEST, ARENA, TOWER)

struct CommonPartyInfo {
  std::uint32_t SetNo{};
  std::uint32_t Type{};
  String Name;
  Array<Ref<CommonPartyTag>> TagListArray;
  String MemoryStone;
  String PartySkill;
};

struct CommonPartyTag {
  std::uint32_t Order{};
  Ref<CommonPartyRider> Rider;
  Ref<CommonPartyTavrin> Tavrin;
  String TagActiveSkill;
  String CityBless;
  Array<Ref<CommonPartyFreeSkill>> FreeSkillListArray;
  Array<Ref<CommonBoxAccessorySlot>> AccessoryArray;
};

struct CommonPartyRider {
  String CategoryId;
  std::uint32_t RarityId{};
  String RiderId;
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
  String SelectedActiveSkill;
  std::uint32_t MaxAccessorySlotNo{};
};

struct CommonPartyTavrin {
  String NickName;
  String CategoryId;
  std::uint32_t RarityId{};
  String TavrinId;
  std::uint32_t Level{};
  std::uint32_t MaxLevel{};
  String SelectedActiveSkill1;
  String SelectedActiveSkill2;
};

struct CommonPartyFreeSkill {
  std::uint32_t SlotNo{};
  std::uint32_t SkillType{};
  String SkillId;
};

struct CommonBoxAccessorySlot {
  String AccessoryId;
  std::uint32_t SlotNo{};
};

struct CommonPartyPlan {
  std::uint32_t SetNo{};
  std::uint32_t Type{};
  Array<Ref<CommonPartyPlanTag>> TagListArray;
  String MemoryStone;
  String PartySkill;
};

struct CommonPartyPlanTag {
  std::uint32_t Order{};
  Ref<CommonPartyPlanRider> Rider;
  Ref<CommonPartyPlanTavrin> Tavrin;
  String TagActiveSkill;
  String CityBless;
  Array<Ref<CommonPartyFreeSkill>> FreeSkillListArray;
  Array<String> TagPassiveSkillListArray;
};

struct CommonPartyPlanRider {
  String RiderId;
  String SelectedActiveSkill;
};

struct CommonPartyPlanTavrin {
  String TavrinId;
  String SelectedActiveSkill1;
  String SelectedActiveSkill2;
};

struct CommonPartyEquippedPartyAccessory {
  std::uint32_t SetNo{};
  std::uint32_t Type{};
  std::uint32_t Order{};
};

}  // namespace velden
