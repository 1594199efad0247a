// The tables of the conditions that name one quest, node or node group.
#pragma once
#include <type_traits>

#include "master/enums/quests.h"
#include "master/missions/clear_conditions.h"
#include "master/missions/mission_kinds.h"

namespace velden {

// Calls visit(conditionType, std::type_identity<Table>) for each.
template <class Visit>
void ForEachClearConditionTable(Visit visit) {
  using enum EnumGameMissionConditionType;
  using std::type_identity;
  visit(QUEST_CLEAR_NAME, type_identity<MasterGameMissionConditionQuestClearName>());
  visit(QUEST_CLEAR_STORY, type_identity<MasterGameMissionConditionQuestClearStory>());
  visit(QUEST_CLEAR_NODE_GROUP, type_identity<MasterGameMissionConditionQuestClearNodeGroup>());
  visit(QUEST_CLEAR_NODE_GROUP_TAVRIN, type_identity<MasterGameMissionConditionQuestClearNodeGroupTavrin>());
  visit(QUEST_CLEAR_NODE_GROUP_TAVRIN_CATEGORY,
        type_identity<MasterGameMissionConditionQuestClearNodeGroupTavrinCategory>());
  visit(QUEST_CLEAR_NODE_GROUP_TAVRIN_GROUP, type_identity<MasterGameMissionConditionQuestClearNodeGroupTavrinGroup>());
  visit(QUEST_CLEAR_NODE_GROUP_RIDER, type_identity<MasterGameMissionConditionQuestClearNodeGroupRider>());
  visit(QUEST_CLEAR_NODE_GROUP_RIDER_CATEGORY,
        type_identity<MasterGameMissionConditionQuestClearNodeGroupRiderCategory>());
  visit(QUEST_CLEAR_NODE_GROUP_RIDER_GROUP, type_identity<MasterGameMissionConditionQuestClearNodeGroupRiderGroup>());
  visit(QUEST_CLEAR_NODE, type_identity<MasterGameMissionConditionQuestClearNode>());
  visit(QUEST_CLEAR_NODE_TAVRIN, type_identity<MasterGameMissionConditionQuestClearNodeTavrin>());
  visit(QUEST_CLEAR_NODE_TAVRIN_CATEGORY, type_identity<MasterGameMissionConditionQuestClearNodeTavrinCategory>());
  visit(QUEST_CLEAR_NODE_TAVRIN_GROUP, type_identity<MasterGameMissionConditionQuestClearNodeTavrinGroup>());
  visit(QUEST_CLEAR_NODE_RIDER, type_identity<MasterGameMissionConditionQuestClearNodeRider>());
  visit(QUEST_CLEAR_NODE_RIDER_CATEGORY, type_identity<MasterGameMissionConditionQuestClearNodeRiderCategory>());
  visit(QUEST_CLEAR_NODE_RIDER_GROUP, type_identity<MasterGameMissionConditionQuestClearNodeRiderGroup>());
  visit(QUEST_CLEAR_QUEST_RIDER_CATEGORY, type_identity<MasterGameMissionConditionQuestClearQuestRiderCategory>());
  visit(QUEST_CLEAR_QUEST_TAVRIN_CATEGORY, type_identity<MasterGameMissionConditionQuestClearQuestTavrinCategory>());
}

struct ClearTarget {  // what a condition asks to be cleared
  enum class Kind { NONE, QUEST, NODE, NODE_GROUP };
  Kind kind{};
  EnumQuestCategory category{};
  String id = "";
};

template <class Row>
ClearTarget ClearTargetOf(const Row& row) {
  using enum ClearTarget::Kind;
  using Category = EnumQuestCategory;
  if constexpr (requires { row.TargetNodeGroupId; }) {
    constexpr Category OfGroup[] = {Category::NONE, Category::EVENT_QUEST, Category::DAILY_QUEST,
                                    Category::CHALLENGE_QUEST};
    std::uint32_t group = row.TargetNodeGroupCategory;
    return {NODE_GROUP, OfGroup[group < std::size(OfGroup) ? group : 0], row.TargetNodeGroupId};
  } else if constexpr (requires { row.TargetNodeId; }) {
    return {NODE, static_cast<Category>(row.TargetNodeCategory), row.TargetNodeId};
  } else if constexpr (requires { row.TargetQuestId; }) {
    return {QUEST, static_cast<Category>(row.TargetQuestCategory), row.TargetQuestId};
  } else if constexpr (requires { row.Category; }) {
    return {QUEST, static_cast<Category>(row.Category), row.QuestId};
  } else {
    return {QUEST, Category::STORY_QUEST, row.QuestId};
  }
}

}  // namespace velden
