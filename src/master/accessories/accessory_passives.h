// What accessories do beyond their stats: a skill has an effect, an effect a set of packages.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterAccessoryPassiveEffect;
struct MasterAccessoryPassiveName;
struct MasterAccessoryPassivePackage;
struct MasterAccessoryPassiveSet;

struct MasterAccessoryPassiveSkillRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  VELDEN_LINK(PassiveEffect, MasterAccessoryPassiveEffect)
  String Description;
  std::uint32_t RecordSerialNo{};
};
struct MasterAccessoryPassiveSkill : Table<MasterAccessoryPassiveSkill, &MasterAccessoryPassiveSkillRecord::Id> {};

struct MasterAccessoryPassiveEffectRecord {
  String Id;
  VELDEN_LINK(SetId, MasterAccessoryPassiveSet)  // the same as Id, by which battles find the set
};
struct MasterAccessoryPassiveEffect : Table<MasterAccessoryPassiveEffect, &MasterAccessoryPassiveEffectRecord::Id> {};

struct MasterAccessoryPassiveSetRecord {
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(PackageId, MasterAccessoryPassivePackage)
};
struct MasterAccessoryPassiveSet
    : Table<MasterAccessoryPassiveSet, &MasterAccessoryPassiveSetRecord::Id, &MasterAccessoryPassiveSetRecord::Number> {
};

struct MasterAccessoryPassivePackageRecord {
  String Id;
  std::uint32_t PassiveSkillEffect{};  // EnumAccessoryBattleEffectPassiveSkill, which says what the next two mean
  std::uint32_t EffectSubject{};
  std::uint32_t Value{};
  VELDEN_LINK(DisplayNameGroupId, MasterAccessoryPassiveName)
};
struct MasterAccessoryPassivePackage : Table<MasterAccessoryPassivePackage, &MasterAccessoryPassivePackageRecord::Id> {
};

struct MasterAccessoryPassiveNameRecord {
  String Id;
  String DisplayName;
  String CounterSuffix;
};
struct MasterAccessoryPassiveName : Table<MasterAccessoryPassiveName, &MasterAccessoryPassiveNameRecord::Id> {};

// What changing an accessory's skill can bring, the lowest rank first.
struct MasterAccessoryPassiveRandomTableRecord {
  String Id;
  VELDEN_LINK(PassiveSkill, MasterAccessoryPassiveSkill)
  std::uint32_t Weight{};  // per 10,000
};
struct MasterAccessoryPassiveRandomTable
    : Table<MasterAccessoryPassiveRandomTable, &MasterAccessoryPassiveRandomTableRecord::Id,
            &MasterAccessoryPassiveRandomTableRecord::PassiveSkill> {};

}  // namespace velden
