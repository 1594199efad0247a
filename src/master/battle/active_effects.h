// What an active skill does besides its damage. Rates are per 10,000.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleActiveEffectBeforeDamagePackage;
struct MasterBattleActiveEffectBeforeDamageSet;
struct MasterBattleActiveEffectPackage;
struct MasterBattleActiveEffectSet;
struct MasterBattleConditionBeforeDamagePackage;
struct MasterBattleConditionPackage;

// ENEMY is the side that opposes the acting unit, PLAYER its own. With SET_TARGET each package names its own target.
VELDEN_ENUM(EnumBattleActiveSkillEffectTarget, NONE, SELF, ENEMY_ONE, ENEMY_ALL, ENEMY_RANDOM, PLAYER_ONE, PLAYER_ALL,
            PLAYER_RANDOM, SKILL_TARGET, ENEMY_AND_PLAYER_ALL, SET_TARGET, MAX)
VELDEN_TEXTS(EnumBattleActiveSkillEffectTarget, {NONE, "なし"}, {SELF, "自身"}, {ENEMY_ONE, "敵単体"},
             {ENEMY_ALL, "敵全体"}, {ENEMY_RANDOM, "敵ランダム"}, {PLAYER_ONE, "味方単体"}, {PLAYER_ALL, "味方全体"},
             {PLAYER_RANDOM, "味方ランダム"}, {SKILL_TARGET, "技の対象"}, {ENEMY_AND_PLAYER_ALL, "敵味方全体"},
             {SET_TARGET, "アクティブ効果セットでターゲット指定"})

struct MasterBattleActiveEffectRecord {
  String Id;
  String EffectName;
  VELDEN_LINK(PackageId, MasterBattleActiveEffectSet)
  std::uint32_t TargetType{};                              // EnumBattleActiveSkillEffectTarget
  VELDEN_LINK(ConditionSet, MasterBattleConditionPackage)  // of the whole effect; not with SET_TARGET
  VELDEN_LINK(BeforeDamageSetId, MasterBattleActiveEffectBeforeDamageSet)
  std::uint32_t BeforeDamageTargetType{};
  VELDEN_LINK(BeforeDamageConditionSet, MasterBattleConditionBeforeDamagePackage)
  std::uint32_t RecordSerialNo{};
};
struct MasterBattleActiveEffect : Table<MasterBattleActiveEffect, &MasterBattleActiveEffectRecord::Id> {};

struct MasterBattleActiveEffectSetRecord {
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(Package, MasterBattleActiveEffectPackage)
  VELDEN_LINK(ConditionSet, MasterBattleConditionPackage)  // of this package alone
  std::uint32_t TargetType{};  // EnumBattleActiveSkillEffectTarget, for effects with SET_TARGET
};
struct MasterBattleActiveEffectSet : Table<MasterBattleActiveEffectSet, &MasterBattleActiveEffectSetRecord::Id,
                                           &MasterBattleActiveEffectSetRecord::Number> {};

VELDEN_ENUM(EnumBattleEffectType, NONE, BUFF, DEBUFF, HP_HEAL, SP_HEAL, RELEASE, DAMAGE, BARRIER, MAX)

struct MasterBattleActiveEffectPackageRecord {
  String Id;
  std::uint32_t ActiveSkillEffect{};  // EnumBattleEffectActiveSkillEffect
  std::uint32_t EffectSubject{};      // an ailment, parameter, attribute or range, as the effect needs
  std::uint32_t Value{};
  std::uint32_t EffectType{};  // EnumBattleEffectType: how it is staged
  // Its last RELEASE_TURN tells how many turns the effect lasts; none: no limit.
  VELDEN_LINK(ReleaseConditionSet, MasterBattleConditionPackage)
  std::uint32_t OutlastsClearing{};  // 0: REMOVE_ALL_BUF_DEBUF clears it
};
struct MasterBattleActiveEffectPackage
    : Table<MasterBattleActiveEffectPackage, &MasterBattleActiveEffectPackageRecord::Id> {};

// The other set acts on the skill itself, just before its damage is calculated.
struct MasterBattleActiveEffectBeforeDamageSetRecord {
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(Package, MasterBattleActiveEffectBeforeDamagePackage)
};
struct MasterBattleActiveEffectBeforeDamageSet
    : Table<MasterBattleActiveEffectBeforeDamageSet, &MasterBattleActiveEffectBeforeDamageSetRecord::Id,
            &MasterBattleActiveEffectBeforeDamageSetRecord::Number> {};

struct MasterBattleActiveEffectBeforeDamagePackageRecord {
  String Id;
  std::uint32_t BeforeDamageActiveSkillEffect{};  // EnumBattleEffectBeforeDamageActiveSkillEffect
  std::uint32_t EffectSubject{};
  std::uint32_t Value{};
};
struct MasterBattleActiveEffectBeforeDamagePackage
    : Table<MasterBattleActiveEffectBeforeDamagePackage, &MasterBattleActiveEffectBeforeDamagePackageRecord::Id> {};

}  // namespace velden
