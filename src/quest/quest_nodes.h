// The player's quests as the lists show them: entries of nodes, and nodes of a few quests each.
#pragma once
#include "api/quest/quest_list.h"
#include "master/enums/quests.h"

namespace velden {

struct QuestNodeInfo {
  EnumQuestCategory QuestCategory{};
  Ref<CommonQuestCommonNode> NodeInfo = New<CommonQuestCommonNode>();
  List<Ref<CommonQuestInfo>> CommonQuestInfos = List<Ref<CommonQuestInfo>>::Empty();

  bool IsOpenNode() const;
  bool IsAlwaysDisplayNode() const { return NodeInfo->IsAlwaysDisplay; }
  bool IsPlayCountQuest() const;   // it can be played so many times, until that is reset
  bool IsRimainCountIcon() const;  // there are plays left
};

struct CommonQuestCommonNodeGroupInfo {
  String Id;
  std::uint32_t TabEnum{};
  std::uint32_t QuestCategory{};
  bool IsLock{};
};

struct QuestCategoryInfo {
  List<Ref<QuestNodeInfo>> NodeList = List<Ref<QuestNodeInfo>>::Empty();
  Ref<CommonQuestCommonNodeGroupInfo> QuestCommonNodeGroupInfo = New<CommonQuestCommonNodeGroupInfo>();

  Ref<QuestNodeInfo> GetQuestNodeInfoFormNodeId(EnumQuestCategory category, const String& nodeId) const;
  bool IsOpenCategory() const;
  bool IsAlwaysDisplayCategory() const;
  bool IsRimainCountIcon() const;
};

}  // namespace velden
