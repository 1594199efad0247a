// Daily quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Daily)

using MasterQuestDailyNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestDailyNodeGroup : Table<MasterQuestDailyNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

struct MasterQuestDailyNodeRecord {  // AddOrbEnable has another place than in the nodes of other families
  VELDEN_LINK(MasterQuestNodeGroupId, MasterQuestDailyNodeGroup)
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t HasPlayCount{};
  std::uint32_t WeekdayType{};
  VELDEN_LINK(MasterQuestCommonOpenConditionId, MasterQuestCommonOpenCondition)
  std::uint32_t AddOrbEnable{};  // YesOrNo
  VELDEN_LINK(MasterQuestCommonReleaseConditionId, MasterQuestCommonReleaseCondition)
  VELDEN_LINK(TargetBuildupItemId, MasterItemBuildupAdd)
  std::uint32_t ShopCategoryId{};
  String ShopId;
  VELDEN_LINK(GachaId, MasterGacha)
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId;
  VELDEN_LINK(NodeBackground, MasterBattleBackground)
  String ResourcePath;
  VELDEN_QUEST_HELP_PAGES
  std::uint32_t RecordSerialNo{};
};
struct MasterQuestDailyNode : Table<MasterQuestDailyNode, &MasterQuestDailyNodeRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestBanner};
};

struct MasterQuestDailyQuestRecord {
  VELDEN_NODE_QUEST_ROW(Daily)
};
struct MasterQuestDailyQuest : Table<MasterQuestDailyQuest, &MasterQuestDailyQuestRecord::Id> {
  static constexpr AssetUse AssetUses[] = {QuestPicture};
};

}  // namespace velden
