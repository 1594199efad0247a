// The conditions of missions that count cleared quests. Only the servers use their TargetValue.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterGameMissionConditionQuestQuestGroup;
struct MasterGameMissionConditionQuestRiderGroup;
struct MasterGameMissionConditionQuestTavrinGroup;
struct MasterQuestStoryQuest;
struct MasterRider;
struct MasterRiderCategory;
struct MasterTavrin;
struct MasterTavrinCategory;

struct MasterGameMissionConditionQuestClearNameRecord {
  String Id;
  std::uint32_t Category{};  // EnumQuestCategory
  String QuestId;            // in the table of that category
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionQuestClearName
    : Table<MasterGameMissionConditionQuestClearName, &MasterGameMissionConditionQuestClearNameRecord::Id> {};

struct MasterGameMissionConditionQuestClearStoryRecord {
  String Id;
  VELDEN_LINK(QuestId, MasterQuestStoryQuest)
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionQuestClearStory
    : Table<MasterGameMissionConditionQuestClearStory, &MasterGameMissionConditionQuestClearStoryRecord::Id> {};

struct MasterGameMissionConditionQuestClearNodeGroupRecord {
  String Id;
  std::uint32_t TargetNodeGroupCategory{};  // EnumQuestNodeGroupMasterCategory
  String TargetNodeGroupId;                 // in the table of that category
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionQuestClearNodeGroup
    : Table<MasterGameMissionConditionQuestClearNodeGroup, &MasterGameMissionConditionQuestClearNodeGroupRecord::Id> {};

struct MasterGameMissionConditionQuestClearNodeRecord {
  String Id;
  std::uint32_t TargetNodeCategory{};  // EnumQuestCategory
  String TargetNodeId;                 // in the node table of that category; a story's nodes are its chapters
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionQuestClearNode
    : Table<MasterGameMissionConditionQuestClearNode, &MasterGameMissionConditionQuestClearNodeRecord::Id> {};

struct MasterGameMissionConditionQuestClearQuestGroupRecord {
  String Id;
  VELDEN_LINK(TargetQuestGroupId, MasterGameMissionConditionQuestQuestGroup)
  std::uint32_t TargetValue{};
};
struct MasterGameMissionConditionQuestClearQuestGroup
    : Table<MasterGameMissionConditionQuestClearQuestGroup, &MasterGameMissionConditionQuestClearQuestGroupRecord::Id> {
};

// The same with a certain companion: VELDEN_CLEARED_WITH(Node, Rider, MasterRider) makes
// MasterGameMissionConditionQuestClearNodeRider with the columns TargetNodeCategory, TargetNodeId and TargetRiderId.
#define VELDEN_CLEARED_WITH(Place, Companion, Companions)                 \
  struct MasterGameMissionConditionQuestClear##Place##Companion##Record { \
    String Id;                                                            \
    std::uint32_t Target##Place##Category{};                              \
    String Target##Place##Id;                                             \
    VELDEN_LINK(Target##Companion##Id, Companions)                        \
    std::uint32_t TargetValue{};                                          \
  };                                                                      \
  struct MasterGameMissionConditionQuestClear##Place##Companion           \
      : Table<MasterGameMissionConditionQuestClear##Place##Companion,     \
              &MasterGameMissionConditionQuestClear##Place##Companion##Record::Id> {};

VELDEN_CLEARED_WITH(Node, Rider, MasterRider)
VELDEN_CLEARED_WITH(Node, RiderCategory, MasterRiderCategory)
VELDEN_CLEARED_WITH(Node, RiderGroup, MasterGameMissionConditionQuestRiderGroup)
VELDEN_CLEARED_WITH(Node, Tavrin, MasterTavrin)
VELDEN_CLEARED_WITH(Node, TavrinCategory, MasterTavrinCategory)
VELDEN_CLEARED_WITH(Node, TavrinGroup, MasterGameMissionConditionQuestTavrinGroup)
VELDEN_CLEARED_WITH(NodeGroup, Rider, MasterRider)
VELDEN_CLEARED_WITH(NodeGroup, RiderCategory, MasterRiderCategory)
VELDEN_CLEARED_WITH(NodeGroup, RiderGroup, MasterGameMissionConditionQuestRiderGroup)
VELDEN_CLEARED_WITH(NodeGroup, Tavrin, MasterTavrin)
VELDEN_CLEARED_WITH(NodeGroup, TavrinCategory, MasterTavrinCategory)
VELDEN_CLEARED_WITH(NodeGroup, TavrinGroup, MasterGameMissionConditionQuestTavrinGroup)
VELDEN_CLEARED_WITH(Quest, RiderCategory, MasterRiderCategory)
VELDEN_CLEARED_WITH(Quest, TavrinCategory, MasterTavrinCategory)
#undef VELDEN_CLEARED_WITH

struct MasterGameMissionConditionQuestQuestGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  std::uint32_t Category{};  // EnumQuestCategory
  String QuestId;
};
struct MasterGameMissionConditionQuestQuestGroup
    : Table<MasterGameMissionConditionQuestQuestGroup, &MasterGameMissionConditionQuestQuestGroupRecord::Id,
            &MasterGameMissionConditionQuestQuestGroupRecord::SortNumber> {};

struct MasterGameMissionConditionQuestRiderGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  VELDEN_LINK(TargetRiderId, MasterRider)
};
struct MasterGameMissionConditionQuestRiderGroup
    : Table<MasterGameMissionConditionQuestRiderGroup, &MasterGameMissionConditionQuestRiderGroupRecord::Id,
            &MasterGameMissionConditionQuestRiderGroupRecord::SortNumber> {};

struct MasterGameMissionConditionQuestTavrinGroupRecord {
  String Id;
  std::uint32_t SortNumber{};
  VELDEN_LINK(TargetTavrinId, MasterTavrin)
};
struct MasterGameMissionConditionQuestTavrinGroup
    : Table<MasterGameMissionConditionQuestTavrinGroup, &MasterGameMissionConditionQuestTavrinGroupRecord::Id,
            &MasterGameMissionConditionQuestTavrinGroupRecord::SortNumber> {};

}  // namespace velden
