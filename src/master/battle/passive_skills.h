// Standing abilities of a unit: switched on by one condition set, off by another.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterBattleConditionPackage;
struct MasterBattlePassiveEffect;

struct MasterBattlePassiveSkillRiderRecord {
  String Id;
  String DisplayName;
  VELDEN_LINK(PassiveEffect, MasterBattlePassiveEffect)
  std::uint32_t Count{};  // effects in one battle; 0: no limit
  VELDEN_LINK(ConditionSetId, MasterBattleConditionPackage)
  VELDEN_LINK(ReleaseConditionSetId, MasterBattleConditionPackage)
  std::uint32_t RecordSerialNo{};
};
struct MasterBattlePassiveSkillRider : Table<MasterBattlePassiveSkillRider, &MasterBattlePassiveSkillRiderRecord::Id> {
};

// Where a skill comes from decides its table; the columns are the same.
using MasterBattlePassiveSkillTavrinRecord = MasterBattlePassiveSkillRiderRecord;
struct MasterBattlePassiveSkillTavrin
    : Table<MasterBattlePassiveSkillTavrin, &MasterBattlePassiveSkillTavrinRecord::Id> {};
using MasterBattlePassiveSkillTagRecord = MasterBattlePassiveSkillRiderRecord;
struct MasterBattlePassiveSkillTag : Table<MasterBattlePassiveSkillTag, &MasterBattlePassiveSkillTagRecord::Id> {};
using MasterBattlePassiveSkillCombatPowerRecord = MasterBattlePassiveSkillRiderRecord;
struct MasterBattlePassiveSkillCombatPower
    : Table<MasterBattlePassiveSkillCombatPower, &MasterBattlePassiveSkillCombatPowerRecord::Id> {};
using MasterBattlePassiveSkillPartyRecord = MasterBattlePassiveSkillRiderRecord;
struct MasterBattlePassiveSkillParty : Table<MasterBattlePassiveSkillParty, &MasterBattlePassiveSkillPartyRecord::Id> {
};

// What one level of a party skill gives. The first row, number 1, names it.
struct MasterBattlePassiveSkillPartySetRecord {
  String Id;
  std::uint32_t Number{};
  String DisplayName;
  VELDEN_LINK(PassiveSkillParty, MasterBattlePassiveSkillParty)
};
struct MasterBattlePassiveSkillPartySet
    : Table<MasterBattlePassiveSkillPartySet, &MasterBattlePassiveSkillPartySetRecord::Id,
            &MasterBattlePassiveSkillPartySetRecord::Number> {};

}  // namespace velden
