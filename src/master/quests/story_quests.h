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
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

// What a node is to other quests. Chapters have readable ids: "序章", "第1章".
struct MasterQuestStoryChapterRecord {
  VELDEN_LINK(MasterQuestStoryPartId, MasterQuestStoryPart)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Start{};
  std::uint32_t AreaNo{};
  String ResourcePath;
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestStoryChapter : Table<MasterQuestStoryChapter, &MasterQuestStoryChapterRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

struct MasterQuestStoryQuestRecord {
  VELDEN_LINK(MasterQuestStoryChapterId, MasterQuestStoryChapter)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};        // EnumQuestType
  std::uint32_t QuestDifficulty{};  // EnumQuestDifficulty
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  VELDEN_QUEST_CONTENT(Story)
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)
};
struct MasterQuestStoryQuest : Table<MasterQuestStoryQuest, &MasterQuestStoryQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

}  // namespace velden
