#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;

// A place in the quest lists. Without a node it is the list of a tab.
struct QuestPlace {
  enum Depth { NODES, QUESTS, DETAIL };
  EnumQuestCategory category{};
  EnumQuestListTabType tab{};
  String nodeId = "", questId = "";
  Depth depth = QUESTS;        // NODES: the list of the node's group, if it has one
  bool backSkipsList = false;  // leaving the detail leads to the scene before, not to the list

  String DetailId() const { return depth == DETAIL ? questId : ""; }  // the quest whose detail opens at once
};

}  // namespace velden
