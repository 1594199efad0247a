// Conditions that quests of every family name: when they open, and when their battle is lost.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

VELDEN_ENUM(EnumQuestLoseConditionType, NONE, ALL_DOWN, LIMIT_TURN_OVER, MAX)
VELDEN_ENUM(EnumQuestLoseConditionContent, NONE, MAX)

// The battle is lost as soon as one row of the id holds.
struct MasterQuestCommonLoseConditionRecord {
  String Id;
  std::uint32_t Index{};
  std::uint32_t ConditionType{};         // EnumQuestLoseConditionType
  std::uint32_t ConditionContentType{};  // EnumQuestLoseConditionContent
  String ConditionContentId;
  String Text;
  std::uint32_t ConditionContentValue{};  // of LIMIT_TURN_OVER: the last turn
};
struct MasterQuestCommonLoseCondition : Table<MasterQuestCommonLoseCondition, &MasterQuestCommonLoseConditionRecord::Id,
                                              &MasterQuestCommonLoseConditionRecord::Index> {};

VELDEN_ENUM(EnumQuestOpenConditionType, NONE, QUEST_CLEAR, QUEST_UNLOCK, MAX)
// Its numbers are those of EnumQuestCategory, with which they are compared.
VELDEN_ENUM(EnumQuestOpenConditionContent, NONE, STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST,
            COMMISSION_QUEST, BATTLE_ARENA_QUEST, DRAGON_HEAVEN_DISASTER_QUEST, MAX)

// Open once every row of the id holds.
struct MasterQuestCommonOpenConditionRecord {
  String Id;
  std::uint32_t Index{};
  std::uint32_t ConditionType{};         // EnumQuestOpenConditionType
  std::uint32_t ConditionContentType{};  // EnumQuestOpenConditionContent
  String ConditionContentId;             // of the quest
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestCommonOpenCondition : Table<MasterQuestCommonOpenCondition, &MasterQuestCommonOpenConditionRecord::Id,
                                              &MasterQuestCommonOpenConditionRecord::Index> {};

VELDEN_ENUM(EnumQuestReleaseConditionType, NONE, QUEST_CLEAR, QUEST_UNLOCK, COMBAT_POWER, MAX)
// Not the numbers of EnumQuestCategory.
VELDEN_ENUM(EnumQuestReleaseConditionContent, NONE, RIDER, TAVRIN, STORY_QUEST, EVENT_QUEST, DAILY_QUEST,
            CHALLENGE_QUEST, COMMISSION_QUEST, BATTLE_ARENA_QUEST, DRAGON_HEAVEN_DISASTER_QUEST, COMBAT_POWER, MAX)

// The servers lock and release. The rows tell the player why, a line each.
struct MasterQuestCommonReleaseConditionRecord {
  String Id;
  std::uint32_t Index{};
  std::uint32_t ConditionType{};         // EnumQuestReleaseConditionType
  std::uint32_t ConditionContentType{};  // EnumQuestReleaseConditionContent
  String ConditionContentId;
  String Description;
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestCommonReleaseCondition
    : Table<MasterQuestCommonReleaseCondition, &MasterQuestCommonReleaseConditionRecord::Id,
            &MasterQuestCommonReleaseConditionRecord::Index> {};

VELDEN_ENUM(EnumQuestStartConditionType, NONE, RIDER_PARTY_SET, TAVRIN_PARTY_SET, UNIT_PARTY_SET, MAX)
VELDEN_ENUM(EnumQuestStartConditionContent, NONE, RIDER, TAVRIN, MAX)

// The tables below are never loaded: only the servers use them.
struct MasterQuestCommonStartConditionRecord {
  String Id;
  std::uint32_t Index{};
  std::uint32_t ConditionType{};         // EnumQuestStartConditionType
  std::uint32_t ConditionContentType{};  // EnumQuestStartConditionContent
  String ConditionContentId;
  std::uint32_t ConditionContentSubType{};
  String ConditionContentSubId;
  String Description;
};
struct MasterQuestCommonStartCondition
    : Table<MasterQuestCommonStartCondition, &MasterQuestCommonStartConditionRecord::Id,
            &MasterQuestCommonStartConditionRecord::Index> {};

struct MasterQuestCommonCombatPowerConditionRecord {
  String Id;
  std::uint32_t CombatPower{};
};
struct MasterQuestCommonCombatPowerCondition
    : Table<MasterQuestCommonCombatPowerCondition, &MasterQuestCommonCombatPowerConditionRecord::Id> {};

struct MasterQuestCommonStartEndTimeRecord {
  String Id;
};
struct MasterQuestCommonStartEndTime : Table<MasterQuestCommonStartEndTime, &MasterQuestCommonStartEndTimeRecord::Id> {
};

// Quests name their collaboration, and the music of their battles follows the name.
struct MasterQuestCommonCollaboRecord {
  String Id;
};
struct MasterQuestCommonCollabo : Table<MasterQuestCommonCollabo, &MasterQuestCommonCollaboRecord::Id> {};

}  // namespace velden
