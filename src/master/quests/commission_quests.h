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
  VELDEN_LINK(MasterQuestCommissionDifficultyId, MasterQuestCommissionDifficulty)
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  std::uint32_t Start{};
  std::uint32_t ShopCategoryId{};
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  std::uint32_t ResetTiming{};
  String ResourcePath;
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestCommissionNode : Table<MasterQuestCommissionNode, &MasterQuestCommissionNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

struct MasterQuestCommissionQuestRecord {
  VELDEN_LINK(MasterQuestNodeId, MasterQuestCommissionNode)
  String Id;
  String DisplayName;
  std::uint32_t SortNumber{};
  std::uint32_t QuestType{};        // EnumQuestType
  std::uint32_t QuestDifficulty{};  // EnumQuestDifficulty
  std::uint32_t StaminaCost{};
  std::uint32_t UserExp{};
  std::uint32_t TavrinProficiencyExp{};
  VELDEN_QUEST_CONTENT(Commission)
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  VELDEN_LINK(StatementId, MasterQuestCommissionStatement)
  String ResourcePath;
  std::uint32_t RecordSerialNo{};
  VELDEN_LINK(MasterQuestCommonStartEndTimeId, MasterQuestCommonStartEndTime)
  VELDEN_LINK(MasterQuestCommonCollaboId, MasterQuestCommonCollabo)
};
struct MasterQuestCommissionQuest : Table<MasterQuestCommissionQuest, &MasterQuestCommissionQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/UI/Common/Atlas"}};
};

}  // namespace velden
