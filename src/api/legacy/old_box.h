// Older records of units, parties, presents and trust. No call carries them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct OldCommonAllParameter;
struct OldCommonBoxPowerStone;
struct OldCommonBoxPowerStoneParameterSlot;
struct OldCommonPartyMember;

struct OldCommonBoxUnit {
  String Id;
  String Name;
  String MasterTavrinId;
  std::uint32_t MasterTavrinPersonalityId{};
  std::uint32_t MasterRiderId{};
  Ref<OldCommonAllParameter> Parameter;
  std::uint32_t MasterRiderActiveSkillActionId{};
  std::uint32_t MasterUnitActiveSkillActionId{};
  std::uint32_t MasterTavrinActiveSkillAction1Id{};
  std::uint32_t MasterTavrinActiveSkillAction2Id{};
  std::uint32_t CurrentMastery{};
  std::uint32_t CreatedMastery{};
  std::uint32_t Score{};
  Ref<OldCommonBoxPowerStone> PowerStone;
  std::uint32_t IsFavorite{};
};

struct OldCommonBoxUnitFull {
  std::uint32_t Id{};
  String Name;
  String Tavrin;
  String Rider;
  Ref<OldCommonAllParameter> Parameter;
  String RiderActiveSkill;
  String UnitActiveSkill;
  String TavrinActiveSkill1;
  String TavrinActiveSkill2;
  String RiderPassiveSkill;
  String TavrinPassiveSkill;
  String InitiationAdditiveEffect1;
  String InitiationAdditiveEffect1RiderRes;
  String InitiationAdditiveEffect2;
  String InitiationAdditiveEffect2RiderRes;
  String InitiationPassiveSkillId;
  Ref<OldCommonBoxPowerStone> PowerStone;
};

struct OldCommonBoxPowerStone {
  std::uint32_t Id{};
  std::uint32_t MasterPowerStoneId{};
  Array<Ref<OldCommonBoxPowerStoneParameterSlot>> SubSlotArray;
};

struct OldCommonBoxPowerStoneParameterSlot {
  std::uint32_t MasterParameterTypeId{};
  std::uint32_t ParameterValue{};
};

struct OldCommonBoxMemoryStone {
  std::uint32_t Id{};
  std::uint32_t MasterMemoryStoneId{};
};

struct OldCommonBoxPoint {
  std::uint32_t MasterShopPointId{};
  std::uint32_t Amount{};
};

struct OldCommonPartyInfo {
  std::uint32_t Id{};
  String Name;
  std::uint32_t SetNo{};
  Ref<OldCommonBoxMemoryStone> MemoryStone;
  Array<Ref<OldCommonPartyMember>> MembersArray;
};

struct OldCommonPartyMember {
  std::uint32_t Order{};
  Ref<OldCommonBoxUnitFull> Unit;
};

struct OldCommonPresentInfo {
  std::uint32_t Id{};
  String Message;
  std::uint32_t ItemType{};
  String ItemId;
  std::uint32_t ItemAmount{};
  std::uint32_t CreatedAt{};
  std::uint32_t ReceivedAt{};
  std::uint32_t ExpiredAt{};
};

struct OldCommonRiderTrustCheckedTalk {
  std::uint32_t Id{};
};

struct OldCommonRiderTrustLivingEvent {
  std::uint32_t Id{};
  std::uint32_t EventTypeId{};
  String EventTypeName;
  String EventTypeKey;
  std::uint32_t Weight{};
  std::uint64_t PublishDate{};
  std::uint64_t EndDate{};
};

}  // namespace velden
