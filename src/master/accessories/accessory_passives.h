// What accessories do beyond their stats: a skill has an effect, an effect a set of packages.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterAccessoryPassiveEffect;
struct MasterAccessoryPassiveName;
struct MasterAccessoryPassivePackage;
struct MasterAccessoryPassiveSet;

struct MasterAccessoryPassiveSkillRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  String PassiveEffect;
  String Description;
  std::uint32_t RecordSerialNo{};
  MasterAccessoryPassiveEffect& PassiveEffectTable() const { return TableOf<MasterAccessoryPassiveEffect>(); }
};
struct MasterAccessoryPassiveSkill : Table<MasterAccessoryPassiveSkill, &MasterAccessoryPassiveSkillRecord::Id> {};

struct MasterAccessoryPassiveEffectRecord {
  String Id;
  String SetId;  // the same as Id, by which battles find the set
  MasterAccessoryPassiveSet& SetIdTable() const { return TableOf<MasterAccessoryPassiveSet>(); }
};
struct MasterAccessoryPassiveEffect : Table<MasterAccessoryPassiveEffect, &MasterAccessoryPassiveEffectRecord::Id> {};

struct MasterAccessoryPassiveSetRecord {
  String Id;
  std::uint32_t Number{};
  String PackageId;
  MasterAccessoryPassivePackage& PackageIdTable() const { return TableOf<MasterAccessoryPassivePackage>(); }
};
struct MasterAccessoryPassiveSet
    : Table<MasterAccessoryPassiveSet, &MasterAccessoryPassiveSetRecord::Id, &MasterAccessoryPassiveSetRecord::Number> {
};

struct MasterAccessoryPassivePackageRecord {
  String PassiveEffectSet;             // the package's own id
  std::uint32_t PassiveSkillEffect{};  // EnumAccessoryBattleEffectPassiveSkill, which says what the next two mean
  std::uint32_t EffectSelectType{};
  std::uint32_t Value{};
  String DisplayNameGroupId;
  MasterAccessoryPassiveName& DisplayNameGroupIdTable() const { return TableOf<MasterAccessoryPassiveName>(); }
};
struct MasterAccessoryPassivePackage
    : Table<MasterAccessoryPassivePackage, &MasterAccessoryPassivePackageRecord::PassiveEffectSet> {};

struct MasterAccessoryPassiveNameRecord {
  String Id;
  String DisplayName;
  String CounterSuffix;
};
struct MasterAccessoryPassiveName : Table<MasterAccessoryPassiveName, &MasterAccessoryPassiveNameRecord::Id> {};

// What changing an accessory's skill can bring, the lowest rank first.
struct MasterAccessoryPassiveRandomTableRecord {
  String Id;
  String PassiveSkill;
  std::uint32_t Weight{};  // per 10,000
  MasterAccessoryPassiveSkill& PassiveSkillTable() const { return TableOf<MasterAccessoryPassiveSkill>(); }
};
struct MasterAccessoryPassiveRandomTable
    : Table<MasterAccessoryPassiveRandomTable, &MasterAccessoryPassiveRandomTableRecord::Id,
            &MasterAccessoryPassiveRandomTableRecord::PassiveSkill> {};

}  // namespace velden
