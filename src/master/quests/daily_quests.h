// Daily quests, in nodes and groups of nodes.
#pragma once
#include "master/quests/quest_rows.h"

namespace velden {

VELDEN_QUEST_FAMILY(Daily)

using MasterQuestDailyNodeGroupRecord = QuestNodeGroupRecord;
struct MasterQuestDailyNodeGroup : Table<MasterQuestDailyNodeGroup, &QuestNodeGroupRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

struct MasterQuestDailyNodeRecord {  // AddOrbEnable has another place than in the nodes of other families
  String MasterQuestNodeGroupId;
  String Id;
  std::uint32_t SortNumber{};
  String DisplayName;
  std::uint32_t IsContinuous{};
  std::uint32_t IsPlayCount{};
  std::uint32_t WeekdayType{};
  String MasterQuestCommonOpenConditionId;
  std::uint32_t AddOrbEnable{};  // EnumBooleanList
  String MasterQuestCommonReleaseConditionId;
  String TargetBuildupItemId;
  std::uint32_t ShopCategoryId{};
  String ShopId;
  String GachaId;
  std::uint32_t ResetTiming{};
  std::uint32_t NodeCharacterType{};  // EnumQuestNodeCharacterType
  String NodeCharacterId;
  String NodeBackground;
  String ResourcePath;
  String PopImagePath1;
  String PopImagePath2;
  String PopImagePath3;
  String PopImagePath4;
  String PopImagePath5;
  std::uint32_t RecordSerialNo{};
  MasterQuestDailyNodeGroup& MasterQuestNodeGroupIdTable() const { return TableOf<MasterQuestDailyNodeGroup>(); }
  VELDEN_QUEST_NODE_RELATIONS()
};
struct MasterQuestDailyNode : Table<MasterQuestDailyNode, &MasterQuestDailyNodeRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestBanner};
};

struct MasterQuestDailyQuestRecord {
  VELDEN_NODE_QUEST_ROW(Daily)
};
struct MasterQuestDailyQuest : Table<MasterQuestDailyQuest, &MasterQuestDailyQuestRecord::Id> {
  static constexpr AssetUse UsingList[] = {QuestPicture};
};

}  // namespace velden
