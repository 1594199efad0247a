// Owned accessories and the items that improve them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartyEquippedPartyAccessory;

struct CommonBoxAccessory {
  String AccessoryId;
  String MasterAccessoryId;
  std::uint32_t Level{};
  String PassiveSkill;
  bool IsProtected{};
  std::uint32_t CombatPower{};
  std::uint64_t CreateAt{};
  Array<Ref<CommonPartyEquippedPartyAccessory>> EquippedPartyArray;
};

}  // namespace velden
