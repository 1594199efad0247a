// What a passive skill does. Rates are per 10,000.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleConditionBeforeDamagePackage;
struct MasterBattleConditionPackage;
struct MasterBattlePassiveEffectBeforeDamagePackage;
struct MasterBattlePassiveEffectBeforeDamageSet;
struct MasterBattlePassiveEffectPackage;
struct MasterBattlePassiveEffectSet;

struct MasterBattlePassiveEffectRecord {
  String Id;
  VELDEN_LINK(SetId, MasterBattlePassiveEffectSet)
  std::uint32_t TimingId{};  // EnumBattleTiming
  VELDEN_LINK(ConditionSetId, MasterBattleConditionPackage)
  VELDEN_LINK(BeforeDamageSetId, MasterBattlePassiveEffectBeforeDamageSet)
  VELDEN_LINK(BeforeDamageConditionSetId, MasterBattleConditionBeforeDamagePackage)
  std::uint32_t RecordSerialNo{};
};
struct MasterBattlePassiveEffect : Table<MasterBattlePassiveEffect, &MasterBattlePassiveEffectRecord::Id> {};

struct MasterBattlePassiveEffectSetRecord {
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(PackageId, MasterBattlePassiveEffectPackage)
};
struct MasterBattlePassiveEffectSet : Table<MasterBattlePassiveEffectSet, &MasterBattlePassiveEffectSetRecord::Id,
                                            &MasterBattlePassiveEffectSetRecord::Number> {};

VELDEN_ENUM(EnumBattleEffectPassiveSkillEffect, NONE, USE_SP_DOWN, HP_RECOVER_ON_DAMAGE, TURN_START_SP_RECOVER_UP,
            ALL_ANOMALY_GUARD_UP, ANOMALY_GUARD_UP, ANOMALY_INVALID, PARAM_UP, RANK_UP, RANK_DOWN, ZOMBIE,
            RESURRECTION_ONLY_ONCE, FIRST_ACTION, LAST_ACTION, METAMORPHOSE, ATTRIBUTE_GUARD_UP, WINCE_INVALID,
            CHARM_INVALID, COUNTER_ATTACK, BEFORE_ACTION_HP_RATE_RECOVERY_GRANT, POWER_CHARGE_GRANT, AVOID_GRANT,
            RANGE_DAMAGE_CUT, RANK_DOWN_INVALID_GRANT, MULTI_ACTION, COUNTER_ANOMALY_GRANT, RECEIVE_ANOMALY_GUARD_UP,
            RANK_UP_EXTENSION, ALL_RANK_UP_EXTENSION, SP_FIXED_RECOVERY, ANOMALY_DAMAGE_CUT, SP_MAX_UP,
            ADD_FIGHT_SKILL_NUM, DAMAGE_ONE_BUT_CRITICAL, ALL_ANOMALY_GRANT_RATE_UP, ANOMALY_GRANT_RATE_UP,
            HP_RECOVERED_UP, HP_RECOVER_UP, IGNORE_RANK, FREE_DETAIL_TEXT, IGNORE_COVER, ALWAYS_HIT_GRANT,
            IMMEDIATELY_BLAST_ANOMALY_BLAST, GUTS_GRANT, HP_FIXED_RECOVER, COVER_GRANT, MAX)

struct MasterBattlePassiveEffectPackageRecord {
  String Id;
  std::uint32_t PassiveSkillEffect{};  // EnumBattleEffectPassiveSkillEffect
  std::uint32_t EffectSubject{};       // an ailment, parameter, attribute or form, as the effect needs
  std::uint32_t Value{};
  std::uint32_t TargetType{};        // EnumBattleSkillTarget, seen from the owner
  std::uint32_t ReleaseTurn{};       // 0: no limit, but a rank ends with the unit's next action
  std::uint32_t OutlastsClearing{};  // 0: REMOVE_ALL_BUF_DEBUF clears it
};
struct MasterBattlePassiveEffectPackage
    : Table<MasterBattlePassiveEffectPackage, &MasterBattlePassiveEffectPackageRecord::Id> {};

// The other set acts on its owner while a single damage or heal is calculated.
struct MasterBattlePassiveEffectBeforeDamageSetRecord {
  String Id;
  std::uint32_t Number{};
  VELDEN_LINK(PackageId, MasterBattlePassiveEffectBeforeDamagePackage)
};
struct MasterBattlePassiveEffectBeforeDamageSet
    : Table<MasterBattlePassiveEffectBeforeDamageSet, &MasterBattlePassiveEffectBeforeDamageSetRecord::Id,
            &MasterBattlePassiveEffectBeforeDamageSetRecord::Number> {};

VELDEN_ENUM(EnumBattleEffectBeforeDamagePassiveSkillEffect, NONE, DAMAGE_UP, DAMAGE_DOWN, HIT_UP, CRITICAL_UP,
            HP_RECOVERED_UP, HP_RECOVER_UP, CRITICAL_DAMAGE_UP, ALL_ANOMALY_GRANT_RATE_UP, ANOMALY_GRANT_RATE_UP,
            RECEIVE_DAMAGE_UP, RANK_UP, ATK_SP_FIXED_RECOVERY, DEF_SP_FIXED_RECOVERY, RECEIVE_DAMAGE_RANK_UP,
            SPECIFIC_TARGET_DAMAGE_UP, RANK_UP_RATE_UP, RANK_DOWN_RATE_UP, ALL_RANK_UP_RATE_UP, ALL_RANK_DOWN_RATE_UP,
            FREE_DETAIL_TEXT, RECEIVE_CRITICAL_DAMAGE_UP, NOT_CRITICAL_RECIVE_DAMAGE, MAX)

struct MasterBattlePassiveEffectBeforeDamagePackageRecord {
  String Id;
  std::uint32_t PassiveSkillEffect{};  // EnumBattleEffectBeforeDamagePassiveSkillEffect
  std::uint32_t EffectSubject{};
  std::uint32_t Value{};
  String Param1;  // turns that a rank lasts, or the category that SPECIFIC_TARGET_DAMAGE_UP is against
};
struct MasterBattlePassiveEffectBeforeDamagePackage
    : Table<MasterBattlePassiveEffectBeforeDamagePackage, &MasterBattlePassiveEffectBeforeDamagePackageRecord::Id> {};

}  // namespace velden
