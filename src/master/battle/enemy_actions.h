// How enemies choose what to do. The first entry by priority whose conditions hold is taken, and one of its skills is
// drawn.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterBattleActionCondition;
struct MasterBattleActionWeight;

struct MasterBattleActionTableRecord {
  String Id;
  std::uint32_t Number{};
  std::uint32_t Count{};  // in one battle; 0: no limit
  VELDEN_LINK(IdCondition, MasterBattleActionCondition)
  std::uint32_t Priority{};  // the smallest comes first
  VELDEN_LINK(IdWeight, MasterBattleActionWeight)
  std::uint32_t NextEntryNumber{};      // the Number that the next choice must take; 0: none
  std::uint32_t JumpNeedsConditions{};  // 1: when such a choice leads here, the conditions must hold, too
};
struct MasterBattleActionTable
    : Table<MasterBattleActionTable, &MasterBattleActionTableRecord::Id, &MasterBattleActionTableRecord::Number> {};

VELDEN_ENUM(EnumBattleConditionActionTableType, NONE, SUCCESS, FAIL, RATE, SELF_MORE_THAN_HP, SELF_OVER_HP,
            SELF_LESS_HP, SELF_LESS_THAN_HP, SELF_MORE_THAN_SP, SELF_OVER_SP, SELF_LESS_SP, SELF_LESS_THAN_SP,
            SELF_ALL_ANOMALY, SELF_ANOMALY, BATTLE_TURN_ODD, BATTLE_TURN_EVEN, BATTLE_TURN_WITHIN, BATTLE_TURN_AFTER,
            BATTLE_TURN, SELF_PASSIVE_EFFECT, SELF_ALL_ANOMALY_OTHER_MARKING, SELF_NOT_ALL_ANOMALY_OTHER_MARKING,
            UNIT_DOWN, MAX)

struct MasterBattleActionConditionRecord {
  String Id;
  std::uint32_t Number{};
  std::uint32_t IdConditionType{};  // EnumBattleConditionActionTableType
  std::uint32_t Type{};             // EnumBattleAnomaly, for SELF_ANOMALY
  std::uint32_t Amount{};           // a rate per 10,000, a turn or a number of units
  String GeneralParameter;          // the passive skill of SELF_PASSIVE_EFFECT
};
struct MasterBattleActionCondition : Table<MasterBattleActionCondition, &MasterBattleActionConditionRecord::Id,
                                           &MasterBattleActionConditionRecord::Number> {};

VELDEN_ENUM(EnumBattleEnemyActionSelectType, NONE, RIDER_ACTIVE_SKILL, TAVRIN_ACTIVE_SKILL_1, TAVRIN_ACTIVE_SKILL_2,
            TAG_ACTIVE_SKILL, ATTACK_ACTIVE_SKILL, MAX)

struct MasterBattleActionWeightRecord {
  String Id;
  std::uint32_t Type1{};  // EnumBattleEnemyActionSelectType: it names the skill's table
  String Skill1;
  std::uint32_t Weight1{};
  std::uint32_t Type2{};
  String Skill2;
  std::uint32_t Weight2{};
  std::uint32_t Type3{};
  String Skill3;
  std::uint32_t Weight3{};
  std::uint32_t Type4{};
  String Skill4;
  std::uint32_t Weight4{};
  std::uint32_t Type5{};
  String Skill5;
  std::uint32_t Weight5{};
};
struct MasterBattleActionWeight : Table<MasterBattleActionWeight, &MasterBattleActionWeightRecord::Id> {};

}  // namespace velden
