// When skills take effect. The rows of one id, in the order of the file, must all hold; a set without rows never does.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

VELDEN_ENUM(EnumBattleConditionType, NONE, SUCCESS, FAIL, RATE, SELF_MORE_THAN_HP, SELF_OVER_HP, SELF_LESS_HP,
            SELF_LESS_THAN_HP, SELF_MORE_THAN_SP, SELF_OVER_SP, SELF_LESS_SP, SELF_LESS_THAN_SP, SELF_ALL_ANOMALY,
            SELF_ANOMALY, BATTLE_TURN_ODD, BATTLE_TURN_EVEN, BATTLE_TURN_WITHIN, BATTLE_TURN_AFTER, RELEASE_TURN,
            SELF_ACTION_UNIT, SELF_SKILL_TARGET, ANOMALY_RATE, TARGET_ALL_ANOMALY, TARGET_ANOMALY,
            TARGET_NOT_ALL_ANOMALY, TARGET_NOT_ANOMALY, SELF_NOT_ALL_ANOMALY, SELF_NOT_ANOMALY, SELF_FIRST_ACTION_UNIT,
            MULTIPLE_TURN, NOT_MULTIPLE_TURN, SELF_LAST_ACTION_UNIT, SKILL_TARGET, SELF_ALL_ANOMALY_OTHER_MARKING,
            SELF_NOT_ALL_ANOMALY_OTHER_MARKING, SELF_LESS_HP_AND_OVER_HP, SELF_NOT_LESS_HP_AND_OVER_HP,
            BATTLE_TURN_BETWEEN, BATTLE_TURN_NOT_BETWEEN, SELF_ROLE_TYPE_RIDER, SELF_ROLE_TYPE_TAVRN, MAX)

struct MasterBattleConditionPackageRecord {
  String Id;
  std::uint32_t ConditionType{};  // EnumBattleConditionType, or EnumBattleConditionBeforeDamageType
  std::uint32_t Type{};           // an ailment, a role or a bound, as the condition needs
  std::uint32_t Type2{};
  std::uint32_t Amount{};  // a rate, a number of turns or of SP
};
struct MasterBattleConditionPackage : Table<MasterBattleConditionPackage, &MasterBattleConditionPackageRecord::Id,
                                            &MasterBattleConditionPackageRecord::ConditionType> {};

VELDEN_ENUM(EnumBattleConditionBeforeDamageType, NONE, SUCCESS, FAIL, RATE, SELF_MORE_THAN_HP, SELF_OVER_HP,
            SELF_LESS_HP, SELF_LESS_THAN_HP, SELF_MORE_THAN_SP, SELF_OVER_SP, SELF_LESS_SP, SELF_LESS_THAN_SP,
            TARGET_ALL_ANOMALY, TARGET_ANOMALY, SELF_ALL_ANOMALY, SELF_ANOMALY, BATTLE_TURN_ODD, BATTLE_TURN_EVEN,
            BATTLE_TURN_WITHIN, BATTLE_TURN_AFTER, SKILL_ATTRIBUTE, SKILL_TYPE, SKILL_CATEGORY, SKILL_RANGE, SKILL_WEAK,
            SKILL_ATTRIBUTE_CATEGORY, SKILL_ATTRIBUTE_ATK, SKILL_ATTRIBUTE_DEF, SKILL_TYPE_ATK, SKILL_TYPE_DEF,
            SKILL_CATEGORY_ATK, SKILL_CATEGORY_DEF, SKILL_RANGE_ATK, SKILL_RANGE_DEF, SKILL_ATTRIBUTE_CATEGORY_ATK,
            SKILL_ATTRIBUTE_CATEGORY_DEF, SELF_FIRST_ACTION_UNIT, SKILL_COVER_ATK, TARGET_RANK_DOWN,
            SELF_LAST_ACTION_UNIT, SKILL_TARGET, SELF_ALL_ANOMALY_OTHER_MARKING, SELF_NOT_ALL_ANOMALY_OTHER_MARKING,
            SKILL_TARGET_DEF, SELF_ROLE_TYPE_RIDER, SELF_ROLE_TYPE_TAVRN, MAX)

// Judged for each target, just before the damage against it is calculated.
using MasterBattleConditionBeforeDamagePackageRecord = MasterBattleConditionPackageRecord;
struct MasterBattleConditionBeforeDamagePackage
    : Table<MasterBattleConditionBeforeDamagePackage, &MasterBattleConditionBeforeDamagePackageRecord::Id,
            &MasterBattleConditionBeforeDamagePackageRecord::ConditionType> {};

}  // namespace velden
