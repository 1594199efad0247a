// Story quests: parts, chapters and their quests.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Story)

struct MasterQuestStoryPartRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Start{};
  String ResourcePath;
};
struct MasterQuestStoryPart : Table<MasterQuestStoryPart, &MasterQuestStoryPartRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

// What a node is to other quests. Chapters have readable ids: "序章", "第1章".
struct MasterQuestStoryChapterRecord {
  String MasterQuestStoryPartId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Start{};
  std::uint32_t AreaNo{};
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestStoryPart& MasterQuestStoryPartIdTable() const { return TableOf<MasterQuestStoryPart>(); }
};
struct MasterQuestStoryChapter : Table<MasterQuestStoryChapter, &MasterQuestStoryChapterRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

struct MasterQuestStoryQuestRecord {
  String MasterQuestStoryChapterId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};        // EnumQuestType
  std::uint32_t QuestDifficulty{};  // EnumQuestDifficulty
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  String MasterQuestScenarioId;
  String MasterQuestCommonStartConditionId;
  String MasterQuestCommonLoseConditionId;
  String MasterBattleBlockSetId;
  String MasterQuestRuleSetId;
  std::uint32_t KurelRewardAmount{};
  String MasterRewardFirstClearId;
  String MasterRewardRandomGroupId1;
  String MasterRewardRandomGroupId2;
  String MasterAddDropRewardId;
  String MasterQuestMissionId1;
  String MasterQuestMissionId2;
  String MasterQuestMissionId3;
  String MasterQuestMissionRewardId;
  String MasterQuestCommonOpenConditionId;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  MasterQuestStoryChapter& MasterQuestStoryChapterIdTable() const { return TableOf<MasterQuestStoryChapter>(); }
  VELDEN_QUEST_RELATIONS(Story)
};
struct MasterQuestStoryQuest : Table<MasterQuestStoryQuest, &MasterQuestStoryQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
