#include "state/quest_lookups.h"

#include "api/quest/campaigns.h"
#include "basics/time_window.h"
#include "engine/values/find_by_id.h"
#include "master/quests/quest_families.h"
#include "master/system/content_release.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Entries = List<Ref<QuestListEntry>>;

struct FoundNode {
  Ref<QuestListEntry> entry;
  Ref<QuestNodeInfo> node;
};
FoundNode FindNode(const Entries& entries, EnumQuestCategory category, const String& nodeId) {
  for (auto& entry : entries)
    if (auto node = entry->FindNode(category, nodeId)) return {entry, node};
  return {};
}
FoundNode FindNode(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId, bool onlyOpen) {
  FoundNode found = FindNode(QuestLookups::EntriesOf(tab), category, nodeId);
  bool isHidden = found.node && onlyOpen && !found.node->IsOpenNode() && !found.node->IsAlwaysListed();
  return isHidden ? FoundNode{} : found;
}

struct CampaignTarget {
  EnumQuestCategory category;
  const String &nodeGroupId, &nodeId;
};
CampaignTarget TargetOf(const QuestNodeInfo& node) {
  return {node.QuestCategory, node.NodeInfo->NodeGroupId, node.NodeInfo->Id};
}

// Is there a campaign in force for the node, its group, or a quest that `isQuest` knows?
template <class Campaign, class IsQuest>
bool IsCampaignOn(const List<Ref<Campaign>>& campaigns, CampaignTarget target, IsQuest isQuest) {
  return campaigns.Any([&](const Ref<Campaign>& campaign) {
    if (!TimeWindow{campaign->Start, campaign->End}.IsOpen()) return false;
    auto type = static_cast<EnumCampaignQuestTargetIdType>(campaign->TargetIdType);
    if (type == EnumCampaignQuestTargetIdType::ALL_QUEST) return true;
    if (campaign->QuestCategory != static_cast<std::uint32_t>(target.category)) return false;
    switch (type) {
      case EnumCampaignQuestTargetIdType::SINGLE_QUEST:
        return isQuest(campaign->TargetId);
      case EnumCampaignQuestTargetIdType::QUEST_NODE:
        return campaign->TargetId == target.nodeId;
      case EnumCampaignQuestTargetIdType::QUEST_NODE_GROUP:
        return campaign->TargetId == target.nodeGroupId;
      default:
        return false;
    }
  });
}
template <class Campaign>
bool IsCampaignOn(const List<Ref<Campaign>>& campaigns, const Ref<QuestNodeInfo>& node, const String& questId) {
  return node && IsCampaignOn(campaigns, TargetOf(*node), [&](const String& id) {
           if (!questId.IsNullOrEmpty()) return questId == id;
           return node->CommonQuestInfos.Any([&](auto& quest) { return quest->MasterQuestId == id; });
         });
}

// Plays of quests that are not open to the player yet don't count.
bool HasPlaysLeft(const Entries& entries, const char* contentReleaseId) {
  bool isClosed = MasterContentRelease::Instance().ContainsKey(contentReleaseId) &&
                  !VeldenManager::state->contentRelease.ContainsKey(contentReleaseId);
  return !isClosed && entries.Any([](auto& entry) { return entry->HasPlaysLeft(); });
}

}  // namespace

Entries QuestLookups::EntriesOf(EnumQuestListTabType tab) {
  const VeldenState& state = *VeldenManager::state;
  switch (tab) {
    case EnumQuestListTabType::STORY:
      return state.quests->mainStoryQuestList;
    case EnumQuestListTabType::EVENT:
      return state.quests->eventQuestList;
    case EnumQuestListTabType::DAILY:
      return state.quests->dailyQuestList;
    case EnumQuestListTabType::CHALLENGE:
      return state.quests->challengeQuestList;
    case EnumQuestListTabType::BATTLE_ARENA:
      return state.quests->battleArenaQuestList;
    case EnumQuestListTabType::DRAGON_HEAVEN_DISASTER:
      return state.quests->disasterQuestList;
    default:
      return Entries::Empty();
  }
}

bool QuestLookups::HasDailyPlaysLeft() {
  return HasPlaysLeft(VeldenManager::state->quests->dailyQuestList, "デイリークエスト");
}
bool QuestLookups::HasEventPlaysLeft() {
  return HasPlaysLeft(VeldenManager::state->quests->eventQuestList, "イベントクエスト");
}
bool QuestLookups::HasChallengePlaysLeft() {
  return HasPlaysLeft(VeldenManager::state->quests->challengeQuestList, "チャレンジクエスト");
}

String QuestLookups::NodeOfQuest(EnumQuestCategory category, const String& questId) {
  if (category == EnumQuestCategory::BATTLE_ARENA_QUEST) return "";
  auto quest = QuestFamily::Of(category).GetQuest(questId);
  return quest ? quest->MasterQuestNodeId : "";
}

Ref<QuestListEntry> QuestLookups::FindEntry(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId,
                                            bool onlyOpen) {
  return FindNode(tab, category, nodeId, onlyOpen).entry;
}

Ref<QuestListEntry> QuestLookups::FindGroup(EnumQuestListTabType tab, const String& nodeGroupId, bool onlyOpen) {
  auto entries = EntriesOf(tab);
  auto* found = entries.Find([&](auto& entry) { return entry->Group->Id == nodeGroupId; });
  if (!found || (onlyOpen && !(*found)->HasOpenNode() && !(*found)->IsAlwaysListed())) return nullptr;
  return *found;
}

Ref<QuestNodeInfo> QuestLookups::FindListedNode(EnumQuestListTabType tab, EnumQuestCategory category,
                                                const String& nodeId, bool onlyOpen) {
  return FindNode(tab, category, nodeId, onlyOpen).node;
}

Ref<CommonQuestInfo> QuestLookups::FindQuest(EnumQuestListTabType tab, EnumQuestCategory category, const String& nodeId,
                                             const String& questId) {
  auto node = FindListedNode(tab, category, nodeId, /*onlyOpen=*/false);
  return node ? FindById(node->CommonQuestInfos, &CommonQuestInfo::MasterQuestId, questId) : nullptr;
}

EnumQuestListTabType QuestLookups::TabOfNode(EnumQuestCategory category, const String& nodeId) {
  const VeldenState& s = *VeldenManager::state;
  for (auto& entries : {s.quests->mainStoryQuestList, s.quests->dailyQuestList, s.quests->eventQuestList,
                        s.quests->challengeQuestList, s.quests->battleArenaQuestList, s.quests->disasterQuestList})
    if (auto node = FindNode(entries, category, nodeId).node)
      return static_cast<EnumQuestListTabType>(node->NodeInfo->TabEnum);
  return EnumQuestListTabType::NONE;
}

bool QuestLookups::HasExtraPlaysCampaign(const Ref<QuestNodeInfo>& nodeInfo) {
  return nodeInfo->QuestCategory != EnumQuestCategory::STORY_QUEST && nodeInfo->HasCountedPlays() &&
         IsCampaignOn(VeldenManager::state->quests->extraPlaysCampaigns, TargetOf(*nodeInfo),
                      [](auto&) { return false; });
}
bool QuestLookups::HasStaminaCampaign(const Ref<QuestNodeInfo>& nodeInfo, const String& questId) {
  return IsCampaignOn(VeldenManager::state->quests->staminaCampaigns, nodeInfo, questId);
}
bool QuestLookups::HasStaminaCampaign(EnumQuestCategory category, const String& nodeGroupId, const String& nodeId,
                                      const String& questId) {
  return IsCampaignOn(VeldenManager::state->quests->staminaCampaigns, {category, nodeGroupId, nodeId},
                      [&](const String& id) { return id == questId; });
}
bool QuestLookups::HasProficiencyCampaign(const Ref<QuestNodeInfo>& nodeInfo, const String& questId) {
  return IsCampaignOn(VeldenManager::state->quests->proficiencyCampaigns, nodeInfo, questId);
}

}  // namespace velden
