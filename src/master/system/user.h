// Conditions for the player's account, and what its levels cost. The server judges both.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

struct MasterUserLevelExpRecord {
  std::uint32_t Id{};   // the level, from 1 on
  std::uint32_t Exp{};  // from this level to the next
  std::uint32_t Stamina{};
  std::uint32_t RecordSerialNo{};
};
struct MasterUserLevelExp : Table<MasterUserLevelExp, &MasterUserLevelExpRecord::Id> {};

// Each kind has a table for its parameters, except TOTAL_COST_SPENT_EVER and SHOP_ITEM_BOUGHT.
VELDEN_ENUM(EnumUserConditionType, NONE, ITEM, QUEST, CREATED_USER, REVIVE_USER, TOTAL_COST_SPENT_EVER,
            SHOP_ITEM_BOUGHT, PLAYER_LEVEL, MAX)

struct MasterUserConditionItemRecord {
  String Id;
  std::uint32_t ItemType{};  // EnumItemType
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t RecordSerialNo{};
};
struct MasterUserConditionItem : Table<MasterUserConditionItem, &MasterUserConditionItemRecord::Id> {};

struct MasterUserConditionQuestRecord {
  String Id;
  std::uint32_t QuestCategory{};  // EnumQuestCategory
  String QuestId;                 // in the table of that category
  std::uint32_t RecordSerialNo{};
};
struct MasterUserConditionQuest : Table<MasterUserConditionQuest, &MasterUserConditionQuestRecord::Id> {};

struct MasterUserConditionUserCreateRecord {  // days since the account was made
  String Id;
  std::uint32_t UnderEnable{};
  std::uint32_t Under{};
  std::uint32_t OverEnable{};
  std::uint32_t Over{};
  std::uint32_t RecordSerialNo{};
};
struct MasterUserConditionUserCreate : Table<MasterUserConditionUserCreate, &MasterUserConditionUserCreateRecord::Id> {
};

struct MasterUserConditionReviveRecord {
  String Id;
  std::uint32_t Under{};  // days since the player came back
  std::uint32_t RecordSerialNo{};
};
struct MasterUserConditionRevive : Table<MasterUserConditionRevive, &MasterUserConditionReviveRecord::Id> {};

struct MasterUserConditionPlayerLevelRecord {
  String Id;
  std::uint32_t UnderEnable{};
  std::uint32_t Under{};
  std::uint32_t OverEnable{};
  std::uint32_t Over{};
  std::uint32_t RecordSerialNo{};
};
struct MasterUserConditionPlayerLevel
    : Table<MasterUserConditionPlayerLevel, &MasterUserConditionPlayerLevelRecord::Id> {};

}  // namespace velden
