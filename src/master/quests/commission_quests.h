// Commission quests, in nodes of a difficulty.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Commission)

struct MasterQuestCommissionDifficultyRecord {
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t ReleaseConditionCategory{};  // EnumQuestCategory
  String ReleaseConditionQuestId;
  std::uint32_t Start{};
};
struct MasterQuestCommissionDifficulty
    : Table<MasterQuestCommissionDifficulty, &MasterQuestCommissionDifficultyRecord::Id> {};

struct MasterQuestCommissionStatementRecord {  // what the client of a commission has to say
  String Id;
  String Statement;
};
struct MasterQuestCommissionStatement
    : Table<MasterQuestCommissionStatement, &MasterQuestCommissionStatementRecord::Id> {};

struct MasterQuestCommissionNodeRecord {
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  String MasterQuestCommissionDifficultyId;
  String MasterQuestCommonOpenConditionId;
  String MasterQuestCommonReleaseConditionId;
  std::uint32_t Start{};
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  std::uint32_t ResetTiming{};
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestCommissionDifficulty& MasterQuestCommissionDifficultyIdTable() const {
    return TableOf<MasterQuestCommissionDifficulty>();
  }
  MasterQuestCommonOpenCondition& MasterQuestCommonOpenConditionIdTable() const {
    return TableOf<MasterQuestCommonOpenCondition>();
  }
  MasterQuestCommonReleaseCondition& MasterQuestCommonReleaseConditionIdTable() const {
    return TableOf<MasterQuestCommonReleaseCondition>();
  }
  MasterGacha& GachaIdTable() const { return TableOf<MasterGacha>(); }
};
struct MasterQuestCommissionNode : Table<MasterQuestCommissionNode, &MasterQuestCommissionNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

struct MasterQuestCommissionQuestRecord {
  String MasterQuestNodeId;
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
  String MasterQuestCommonReleaseConditionId;
  String StatementId;
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  String MasterQuestCommonStartEndTimeId;
  String MasterQuestCommonCollaboId;
  MasterQuestCommissionStatement& StatementIdTable() const { return TableOf<MasterQuestCommissionStatement>(); }
  VELDEN_NODE_QUEST_RELATIONS(Commission)
};
struct MasterQuestCommissionQuest : Table<MasterQuestCommissionQuest, &MasterQuestCommissionQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {{"Assets/BundlizeTarget/UI/Common/Atlas"}};
};

}  // namespace velden
