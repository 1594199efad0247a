// What an active skill does besides its damage. Rates are per 10,000.
#pragma once
#include "engine/values/enums.h"
#include "master/display_text.h"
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
  VELDEN_LINK(PackageId, MasterBattleActiveEffectSet)      // MasterBattleActiveEffectSet
  std::uint32_t TargetType{};                              // EnumBattleActiveSkillEffectTarget
  VELDEN_LINK(ConditionSet, MasterBattleConditionPackage)  // of the whole effect; not with SET_TARGET
  VELDEN_LINK(BeforeDamagePackageId,
              MasterBattleActiveEffectBeforeDamageSet)  // MasterBattleActiveEffectBeforeDamageSet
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

VELDEN_ENUM(EnumBattleEffectActiveSkillEffect, NONE, DAMAGE_DOWN, WINCE_GRANT, CHARM_GRANT, HP_RECOVER, SP_RECOVER,
            ANOMALY_GRANT, ALL_ANOMALY_RECOVER, ANOMALY_RECOVER, RANK_UP, RANK_DOWN, RESET_RANK_UP, RESET_RANK_DOWN,
            ALWAYS_HIT_GRANT, COVER_GRANT, CAN_NOT_USE_SKILL_TYPE_GRANT, RESURRECTION, WINCE_INVALID, CHARM_INVALID,
            HP_RECOVER_BASED_ON_ATK_DAMAGE, BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, FIXED_DAMAGE, AVOID_GRANT,
            PROVOKE_GRANT, POWER_CHARGE_GRANT, RANGE_DAMAGE_CUT, RANK_DOWN_INVALID_GRANT, CAN_NOT_USE_SKILL_RANGE_GRANT,
            SP_FIXED_DECREASE, RATE_DAMAGE, ANOMALY_INVALID_GRANT, BEFORE_ACTION_DAMAGE_OVER_TIME_GRANT, MSG_DISP_SELF,
            RANGE_ATTACK_REFLECT, ANOMALY_TARGET_DAMAGE_UP_GRANT, EXPLOSIVE_ROCK, REMOVE_ALL_BUF_DEBUF,
            FREE_DETAIL_TEXT, RUN_AWAY, ATTRIBUTE_DAMAGE_CUT, ALL_ANOMALY_INVALID_GRANT, ADD_STUN_VALUE,
            EXHAUSTION_GRANT, ATTRIBUTE_RANK_UP, ATTRIBUTE_RANK_DOWN, ADD_SKILL_POWER, ATTRIBUTE_ATTACK_RANK_UP,
            HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, HP_RECOVER_OF_TAVRIN_WITH_ATTRIBUTE_ATTACK,
            RESURRECTION_AND_SP_RECOVER, RESURRECTION_AND_ATTACK_RANK_UP, RESURRECTION_AND_DEFENSE_RANK_UP,
            RESURRECTION_AND_INTELLIGENCE_RANK_UP, RESURRECTION_AND_SPEED_RANK_UP, RESURRECTION_AND_HIT_RANK_UP, MAX)
VELDEN_ENUM(EnumBattleEffectType, NONE, BUFF, DEBUFF, HP_HEAL, SP_HEAL, RELEASE, DAMAGE, BARRIER, MAX)

struct MasterBattleActiveEffectPackageRecord {
  String Id;
  std::uint32_t ActiveSkillEffect{};  // EnumBattleEffectActiveSkillEffect
  std::uint32_t EffectSelectType{};   // an ailment, parameter, attribute, range: the effect's own
  std::uint32_t Value{};
  std::uint32_t EffectType{};  // EnumBattleEffectType: how it is staged
  VELDEN_LINK(ReleaseConditionSet,
              MasterBattleConditionPackage)  // its last RELEASE_TURN tells how many turns it lasts; none: no limit
  std::uint32_t CanNotRemove{};              // 0: REMOVE_ALL_BUF_DEBUF clears it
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

VELDEN_ENUM(EnumBattleEffectBeforeDamageActiveSkillEffect, NONE, DAMAGE_UP, EXPLOSIVE_ROCK_ADDITIONAL_DAMAGE,
            CONSUME_ALL_SP_ATTACK, ORE_ROCK_SLEEP_GRANT, MAX)

struct MasterBattleActiveEffectBeforeDamagePackageRecord {
  String Id;
  std::uint32_t BeforeDamageActiveSkillEffect{};  // EnumBattleEffectBeforeDamageActiveSkillEffect
  std::uint32_t EffectSelectType{};
  std::uint32_t Value{};
};
struct MasterBattleActiveEffectBeforeDamagePackage
    : Table<MasterBattleActiveEffectBeforeDamagePackage, &MasterBattleActiveEffectBeforeDamagePackageRecord::Id> {};

}  // namespace velden
