#include "quest/quest_nodes.h"

#include "frame/helpers/utility.h"
#include "master/quests/challenge_quests.h"
#include "master/quests/daily_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_quests.h"

namespace velden {
namespace {

bool IsInWindow(std::uint64_t start, std::uint64_t end) {
  std::uint64_t now = Utility::GetServerTimeNow();
  return start <= now && now <= end;
}

template <class Nodes>
bool CountsPlays(const String& nodeId) {
  auto node = Nodes::Instance().Get(nodeId);
  return node && node->IsPlayCount;
}

}  // namespace

bool QuestNodeInfo::IsOpenNode() const { return IsInWindow(NodeInfo->StartDate, NodeInfo->EndDate); }

bool QuestNodeInfo::IsPlayCountQuest() const {
  switch (QuestCategory) {
    case EnumQuestCategory::EVENT_QUEST:
      return CountsPlays<MasterQuestEventNode>(NodeInfo->Id);
    case EnumQuestCategory::DAILY_QUEST:
      return CountsPlays<MasterQuestDailyNode>(NodeInfo->Id);
    case EnumQuestCategory::CHALLENGE_QUEST:
      return CountsPlays<MasterQuestChallengeNode>(NodeInfo->Id);
    case EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST:
      return CountsPlays<MasterQuestDodevoDidivaDisasterNode>(NodeInfo->Id);
    case EnumQuestCategory::BATTLE_ARENA_QUEST:
      return true;
    default:
      return false;
  }
}

bool QuestNodeInfo::IsRimainCountIcon() const {
  return !NodeInfo->IsLock && NodeInfo->PlayCount && IsPlayCountQuest() && CommonQuestInfos.Any([](auto& quest) {
    return !quest->IsLock && IsInWindow(quest->SelfStartDate, quest->SelfEndDate);
  });
}

Ref<QuestNodeInfo> QuestCategoryInfo::GetQuestNodeInfoFormNodeId(EnumQuestCategory category,
                                                                 const String& nodeId) const {
  auto* node =
      NodeList.Find([&](auto& node) { return node->QuestCategory == category && node->NodeInfo->Id == nodeId; });
  return node ? *node : nullptr;
}

bool QuestCategoryInfo::IsOpenCategory() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode(); });
}
bool QuestCategoryInfo::IsAlwaysDisplayCategory() const {
  return NodeList.Any([](auto& node) { return node->IsAlwaysDisplayNode(); });
}
bool QuestCategoryInfo::IsRimainCountIcon() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode() && node->IsRimainCountIcon(); });
}

}  // namespace velden
