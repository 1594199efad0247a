// Event quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Event)

struct MasterEventPoint;

using MasterQuestEventNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestEventNodeGroup : Table<MasterQuestEventNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner, LargeQuestBanner};
};

using MasterQuestEventNodeRecord = QuestNodeRecord<MasterQuestEventNodeGroup>;
struct MasterQuestEventNode : Table<MasterQuestEventNode, &MasterQuestEventNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner, LargeQuestBanner};
};

struct MasterQuestEventQuestRecord {
  VELDEN_NODE_QUEST_ROW(Event)
  VELDEN_LINK(ReleaseConditionPointId, MasterEventPoint)  // the quest is locked until the player has enough of these
  std::uint32_t ReleaseConditionPointValue{};
};
struct MasterQuestEventQuest : Table<MasterQuestEventQuest, &MasterQuestEventQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

}  // namespace velden
