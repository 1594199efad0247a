// Story quests: parts, chapters and their quests.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterBattleBlockSet;
struct MasterQuestCommonCollabo;
struct MasterQuestCommonLoseCondition;
struct MasterQuestCommonOpenCondition;
struct MasterQuestCommonStartCondition;
struct MasterQuestCommonStartEndTime;
struct MasterQuestRuleSet;
struct MasterQuestScenario;
struct MasterQuestStoryChapter;
struct MasterQuestStoryMission;
struct MasterQuestStoryMissionReward;
struct MasterQuestStoryPart;
struct MasterQuestStoryRewardAddDrop;
struct MasterQuestStoryRewardFix;
struct MasterQuestStoryRewardRandomGroup;

struct MasterQuestStoryPartRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t Start{};
  String ResourcePath;
};
struct MasterQuestStoryPart : Table<MasterQuestStoryPart, &MasterQuestStoryPartRecord::Id> {};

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
struct MasterQuestStoryChapter : Table<MasterQuestStoryChapter, &MasterQuestStoryChapterRecord::Id> {};

struct MasterQuestStoryQuestRecord {
  String MasterQuestStoryChapterId;
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};
  std::uint32_t QuestDifficulty{};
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
  MasterQuestScenario& MasterQuestScenarioIdTable() const { return TableOf<MasterQuestScenario>(); }
  MasterQuestCommonStartCondition& MasterQuestCommonStartConditionIdTable() const {
    return TableOf<MasterQuestCommonStartCondition>();
  }
  MasterQuestCommonLoseCondition& MasterQuestCommonLoseConditionIdTable() const {
    return TableOf<MasterQuestCommonLoseCondition>();
  }
  MasterBattleBlockSet& MasterBattleBlockSetIdTable() const { return TableOf<MasterBattleBlockSet>(); }
  MasterQuestRuleSet& MasterQuestRuleSetIdTable() const { return TableOf<MasterQuestRuleSet>(); }
  MasterQuestStoryRewardFix& MasterRewardFirstClearIdTable() const { return TableOf<MasterQuestStoryRewardFix>(); }
  MasterQuestStoryRewardRandomGroup& MasterRewardRandomGroupId1Table() const {
    return TableOf<MasterQuestStoryRewardRandomGroup>();
  }
  MasterQuestStoryRewardRandomGroup& MasterRewardRandomGroupId2Table() const {
    return TableOf<MasterQuestStoryRewardRandomGroup>();
  }
  MasterQuestStoryRewardAddDrop& MasterAddDropRewardIdTable() const { return TableOf<MasterQuestStoryRewardAddDrop>(); }
  MasterQuestStoryMission& MasterQuestMissionId1Table() const { return TableOf<MasterQuestStoryMission>(); }
  MasterQuestStoryMission& MasterQuestMissionId2Table() const { return TableOf<MasterQuestStoryMission>(); }
  MasterQuestStoryMission& MasterQuestMissionId3Table() const { return TableOf<MasterQuestStoryMission>(); }
  MasterQuestStoryMissionReward& MasterQuestMissionRewardIdTable() const {
    return TableOf<MasterQuestStoryMissionReward>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonStartEndTime& MasterQuestCommonStartEndTimeIdTable() const {
    return TableOf<MasterQuestCommonStartEndTime>();
  }
  MasterQuestCommonCollabo& MasterQuestCommonCollaboIdTable() const { return TableOf<MasterQuestCommonCollabo>(); }
};
struct MasterQuestStoryQuest : Table<MasterQuestStoryQuest, &MasterQuestStoryQuestRecord::Id> {};

}  // namespace velden
