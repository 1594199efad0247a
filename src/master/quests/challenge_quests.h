// Challenge quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Challenge)

using MasterQuestChallengeNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestChallengeNodeGroup : Table<MasterQuestChallengeNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner};
};

using MasterQuestChallengeNodeRecord = QuestNodeRecord<MasterQuestChallengeNodeGroup>;
struct MasterQuestChallengeNode : Table<MasterQuestChallengeNode, &MasterQuestChallengeNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner};
};

struct MasterQuestChallengeQuestRecord {
  VELDEN_NODE_QUEST_ROW(Challenge)
};
struct MasterQuestChallengeQuest : Table<MasterQuestChallengeQuest, &MasterQuestChallengeQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

}  // namespace velden
