#include "state/quest/quest_nodes.h"

#include "basics/define.h"
#include "basics/game_day.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "engine/values/find_by_id.h"
#include "master/quests/commission_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_names.h"
#include "state/quest/quest_order.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/records/quest_marks.h"

namespace velden {
namespace {

bool IsInOwnWindow(const CommonQuestInfo& quest) { return quest.OwnWindow().IsOpen(); }
bool IsPlayable(const Ref<CommonQuestInfo>& quest) { return !quest->IsLocked && IsInOwnWindow(*quest); }

bool HasDifficulties(EnumQuestCategory category) {
  return category >= EnumQuestCategory::STORY_QUEST && category <= EnumQuestCategory::COMMISSION_QUEST;
}
bool IsOfDifficulty(const QuestNodeInfo& node, const CommonQuestInfo& quest, EnumQuestDifficulty difficulty) {
  if (!HasDifficulties(node.QuestCategory)) return difficulty == EnumQuestDifficulty::NONE;
  auto row = QuestFamily::Of(node.QuestCategory).GetQuest(quest.MasterQuestId);
  return row && row->QuestDifficulty == difficulty;
}

String TimeLeftText(std::uint64_t until) {
  String left = Utility::RemainingTimeText(until);
  return left.IsNullOrEmpty() ? "" : "あと" + left;
}

String BannerFolder(bool isLarge) { return isLarge ? "UI/QuestEventBannerLarge/" : "UI/QuestEventBanner/"; }

QuestCampaign CampaignOf(bool addsPlays, bool savesStamina) {
  if (addsPlays && savesStamina) return QuestCampaign::PLAYS_AND_STAMINA;
  if (addsPlays) return QuestCampaign::MORE_PLAYS;
  return savesStamina ? QuestCampaign::LESS_STAMINA : QuestCampaign::NONE;
}

// The campaign lookups take a Ref. The copy shares the node's records.
Ref<QuestNodeInfo> HandleOn(const QuestNodeInfo& node) { return New<QuestNodeInfo>(node); }

bool IsListed(const QuestNodeInfo& node) { return node.IsOpenNode() || node.IsAlwaysListed(); }
bool IsListedOrAnnounced(const QuestNodeInfo& node) { return IsListed(node) || node.IsAnnounced(); }

// Null: no node counts. With equal dates, the first one.
Ref<QuestNodeInfo> EarliestNode(const QuestListEntry& entry, bool (*counts)(const QuestNodeInfo&),
                                std::uint64_t CommonQuestNode::* date) {
  Ref<QuestNodeInfo> earliest;
  for (auto& node : entry.NodeList)
    if (counts(*node) && (!earliest || (*node->NodeInfo).*date < (*earliest->NodeInfo).*date)) earliest = node;
  return earliest;
}

}  // namespace

EnumQuestListTabType TabOf(EnumQuestCategory category) {
  using enum EnumQuestListTabType;
  constexpr EnumQuestListTabType tabs[] = {NONE,      STORY, EVENT,        DAILY,
                                           CHALLENGE, NONE,  BATTLE_ARENA, DRAGON_HEAVEN_DISASTER};
  return QuestFamily::Exists(category) ? tabs[static_cast<int>(category)] : NONE;
}

// ---- a node

void QuestNodeInfo::Set(EnumQuestCategory category, const Ref<CommonQuestNode>& nodeInfo) {
  CommonQuestInfos = List<Ref<CommonQuestInfo>>(nodeInfo->QuestListArray);
  QuestCategory = category;
  *NodeInfo = *nodeInfo;
  HasNormalQuest = HasQuestOf(EnumQuestDifficulty::NORMAL);
  if (auto group = QuestFamily::Of(QuestCategory).GetNodeGroup(NodeInfo->NodeGroupId))
    NodeGroupCategory = static_cast<EnumQuestNodeGroupCategory>(group->QuestNodeGroupType);
}

QuestPlace QuestNodeInfo::PlaceOf(const String& questId) const {
  return {.category = QuestCategory, .tab = ListTab(), .nodeId = NodeInfo->Id, .questId = questId};
}

bool QuestNodeInfo::IsAnnounced() const {
  return NodeInfo->StartDate && TimeWindow{NodeInfo->AnnouncedDate, NodeInfo->StartDate}.IsOpen();
}
bool QuestNodeInfo::IsOpenNode() const { return TimeWindow{NodeInfo->StartDate, NodeInfo->EndDate}.IsOpen(); }
bool QuestNodeInfo::IsOnLastDay() const {
  return IsOpenNode() && NodeInfo->EndDate && NodeInfo->EndDate <= Utility::GetServerTimeNow() + SecondsOfADay;
}
bool QuestNodeInfo::IsClosedButListed() const {
  return NodeInfo->EndDate && NodeInfo->ResultsEndDate &&
         TimeWindow{NodeInfo->EndDate, NodeInfo->ResultsEndDate}.IsOpen();
}

String QuestNodeInfo::RemainingTimeText() const {
  if (IsAnnounced()) return "";
  return IsOpenNode() ? TimeLeftText(NodeInfo->EndDate) : "終了";
}
String QuestNodeInfo::TimeToStartText() const {
  return IsListedOrAnnounced(*this) ? TimeLeftText(NodeInfo->StartDate) : "終了";
}

bool QuestNodeInfo::IsFirstQuestUnlocked() const {
  return !CommonQuestInfos.Count() || !CommonQuestInfos[0] || !CommonQuestInfos[0]->IsLocked;
}

bool QuestNodeInfo::IsInGroup() const { return IsId(NodeInfo->NodeGroupId); }

bool QuestNodeInfo::HasCountedPlays() const {
  if (QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) return true;
  auto node = QuestFamily::Of(QuestCategory).GetNode(NodeInfo->Id);
  return node && node->HasPlayCount;
}

bool QuestNodeInfo::HasQuestOf(EnumQuestDifficulty difficulty) const {
  return CommonQuestInfos.Any([&](auto& quest) { return IsOfDifficulty(*this, *quest, difficulty); });
}

bool QuestNodeInfo::HasOpenQuest(EnumQuestDifficulty difficulty) const {
  return CommonQuestInfos.Any(
      [&](auto& quest) { return !quest->IsLocked && IsOfDifficulty(*this, *quest, difficulty); });
}

String QuestNodeInfo::GetStoryChapterId() const {
  if (QuestCategory != EnumQuestCategory::STORY_QUEST) return "";
  for (auto& quest : CommonQuestInfos) {
    auto row = QuestFamily::Of(QuestCategory).GetQuest(quest->MasterQuestId);
    if (row && !row->MasterQuestNodeId.IsNullOrEmpty()) return row->MasterQuestNodeId;
  }
  return "";
}

String QuestNodeInfo::GetBannerPath(bool isLarge) const {
  auto node = QuestFamily::Of(QuestCategory).GetNode(NodeInfo->Id);
  if (!node) return BannerFolder(isLarge);
  if (QuestCategory == EnumQuestCategory::STORY_QUEST) return node->ResourcePath + "_s";
  if (QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) return node->ResourcePath;
  return BannerFolder(isLarge) + node->ResourcePath;
}

bool QuestNodeInfo::HasNewQuest() const {
  if (!NodeInfo->IsNew) return false;
  SeenNewQuestsFile seen;
  return CommonQuestInfos.Any([&](auto& quest) {
    return quest->IsNew && IsInOwnWindow(*quest) &&
           !seen.WasSeen(quest->MasterQuestId, static_cast<std::uint32_t>(QuestCategory));
  });
}

bool QuestNodeInfo::HasOrderedQuest() const {
  return VeldenManager::state->quests->questOrderList.Any([&](const Ref<QuestOrder>& order) {
    if (order->questCategory != static_cast<std::uint32_t>(QuestCategory) || order->isReceived || order->IsClear())
      return false;
    return CommonQuestInfos.Any(
        [&](auto& quest) { return quest->MasterQuestId == order->questId && IsPlayable(quest); });
  });
}

bool QuestNodeInfo::HasPlaysLeft() const {
  return !NodeInfo->IsLocked && NodeInfo->PlaysLeft && HasCountedPlays() && CommonQuestInfos.Any(IsPlayable);
}

bool QuestNodeInfo::AreAllQuestsCleared() const {
  return CommonQuestInfos.Count() &&
         CommonQuestInfos.All([](auto& quest) { return !IsInOwnWindow(*quest) || quest->IsClear; });
}

bool QuestNodeInfo::AreAllQuestsComplete() const {
  return AreAllQuestsCleared() &&
         CommonQuestInfos.All([](auto& quest) { return !IsInOwnWindow(*quest) || quest->IsEveryMissionClear(); });
}

bool QuestNodeInfo::IsDifficultyCleared(EnumQuestDifficulty difficulty) const {
  return HasDifficulties(QuestCategory) && HasQuestOf(difficulty) && CommonQuestInfos.All([&](auto& quest) {
    return quest->IsClear || !IsOfDifficulty(*this, *quest, difficulty);
  });
}

QuestCampaign QuestNodeInfo::CampaignInForce() const {
  if (!IsOpenNode()) return QuestCampaign::NONE;
  auto node = HandleOn(*this);
  return CampaignOf(QuestLookups::HasExtraPlaysCampaign(node), QuestLookups::HasStaminaCampaign(node, ""));
}

bool QuestNodeInfo::HasProficiencyCampaign() const {
  return (IsAnnounced() || IsOpenNode()) && QuestLookups::HasProficiencyCampaign(HandleOn(*this), "");
}

bool IsOpenNow(const QuestNodeInfo& node, const String& questId) {
  auto quest = FindById(node.CommonQuestInfos, &CommonQuestInfo::MasterQuestId, questId);
  if (!quest || !quest->IsInOwnPeriod()) return false;
  if (node.IsOpenNode()) return true;
  if (node.QuestCategory != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST || !node.IsAnnounced()) return false;
  auto row = MasterQuestDragonHeavenDisasterQuest::Instance().Get(questId);
  return row && (row->IsPlayableBeforeStart || static_cast<EnumQuestType>(row->QuestType) == EnumQuestType::SCENARIO);
}

// ---- an entry

void QuestListEntry::SetGroup(const Ref<CommonQuestNodeGroup>& data) {
  *Group = {data->Id, data->TabEnum, data->QuestCategory, data->IsLocked};
}

void QuestListEntry::SetDifficulties(const Array<Ref<CommonQuestCommissionState>>& difficulties) {
  CommissionDifficultyInfoList.Clear();
  for (auto& state : difficulties) {
    auto info = New<CommissionDifficultyInfo>(state->Id, state->IsLocked);
    if (auto row = MasterQuestCommissionDifficulty::Instance().Find(state->Id)) info->DisplayName = row->DisplayName;
    CommissionDifficultyInfoList.Add(info);
  }
}

String QuestListEntry::CommissionDifficultyInfo::ReleaseConditionText() const {
  auto difficulty = MasterQuestCommissionDifficulty::Instance().Find(DifficultyId);
  if (!difficulty) return "";
  const QuestFamily& family = QuestFamily::Of(difficulty->ReleaseConditionCategory);
  auto quest = family.AreQuestsLoaded() ? family.GetQuest(difficulty->ReleaseConditionQuestId) : nullptr;
  if (!quest) return "";
  auto node = family.GetNode(quest->MasterQuestNodeId);
  String opens = OpensAfter(quest->Category == EnumQuestCategory::STORY_QUEST
                                ? StoryQuestName(quest->Id)
                                : Format("「{0}」の「{1}」", node ? node->DisplayName : "", quest->DisplayName));
  return opens.IsNullOrEmpty() ? opens : opens + "されます。";
}

Ref<QuestNodeInfo> QuestListEntry::FindNode(EnumQuestCategory category, const String& nodeId) const {
  auto* node =
      NodeList.Find([&](auto& node) { return node->QuestCategory == category && node->NodeInfo->Id == nodeId; });
  return node ? *node : nullptr;
}

bool QuestListEntry::HasAnnouncedNode() const {
  return NodeList.Any([](auto& node) { return node->IsAnnounced(); });
}
bool QuestListEntry::HasOpenNode() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode(); });
}
bool QuestListEntry::HasClosedNode() const {
  return NodeList.Any([](auto& node) { return node->IsClosedButListed(); });
}
bool QuestListEntry::IsAlwaysListed() const {
  return NodeList.Any([](auto& node) { return node->IsAlwaysListed(); });
}
bool QuestListEntry::HasNewQuest() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode() && node->HasNewQuest(); });
}
bool QuestListEntry::HasOrderedQuest() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode() && node->HasOrderedQuest(); });
}
bool QuestListEntry::HasPlaysLeft() const {
  return NodeList.Any([](auto& node) { return node->IsOpenNode() && node->HasPlaysLeft(); });
}
bool QuestListEntry::HasProficiencyCampaign() const {
  return NodeList.Any([](auto& node) { return node->HasProficiencyCampaign(); });
}

QuestCampaign QuestListEntry::CampaignInForce() const {
  bool addsPlays = false, savesStamina = false;
  for (auto& node : NodeList) {
    QuestCampaign type = node->CampaignInForce();
    if (type == QuestCampaign::PLAYS_AND_STAMINA) return type;
    addsPlays |= type == QuestCampaign::MORE_PLAYS;
    savesStamina |= type == QuestCampaign::LESS_STAMINA;
  }
  return CampaignOf(addsPlays, savesStamina);
}

bool QuestListEntry::IsWhollyLocked() const {
  return !NodeList.Any([](auto& node) { return node && node->IsFirstQuestUnlocked(); });
}
bool QuestListEntry::AreAllQuestsCleared() const {
  return NodeList.Count() && NodeList.All([](auto& node) { return node->AreAllQuestsCleared(); });
}
bool QuestListEntry::IsCommissionQuest() const {
  return NodeList.Count() && NodeList[0]->QuestCategory == EnumQuestCategory::COMMISSION_QUEST;
}
bool QuestListEntry::IsTavrinGetQuestComplete() const {
  return NodeList.Any(
      [](auto& node) { return node->NodeInfo->Id == "タヴリン獲得クエスト" && node->AreAllQuestsComplete(); });
}

String QuestListEntry::GetBannerPath(bool isLarge) const {
  const QuestNodeInfo& first = *NodeList[0];
  if (!first.IsInGroup()) return first.GetBannerPath(isLarge);
  switch (first.QuestCategory) {
    case EnumQuestCategory::COMMISSION_QUEST:
    case EnumQuestCategory::BATTLE_ARENA_QUEST:
      return first.GetBannerPath(/*isLarge=*/false);
    case EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST:
      return first.GetBannerPath(isLarge);
    default:
      auto group = QuestFamily::Of(first.QuestCategory).GetNodeGroup(first.NodeInfo->NodeGroupId);
      return BannerFolder(isLarge) + (group ? group->ResourcePath : "");
  }
}

// If a node stays open, nothing is said about those that close.
String QuestListEntry::RemainingTimeText() const {
  Ref<QuestNodeInfo> chosen;
  for (auto& node : NodeList) {
    if (!node->IsOpenNode() && !node->IsAnnounced()) continue;
    if (node->IsOpenNode() && node->RemainingTimeText().IsNullOrEmpty()) return "";
    auto date = node->IsOpenNode() ? &CommonQuestNode::EndDate : &CommonQuestNode::AnnouncedDate;
    if (!chosen || (*node->NodeInfo).*date < (*chosen->NodeInfo).*date) chosen = node;
  }
  if (chosen) return chosen->RemainingTimeText();
  return NodeList.Count() ? "終了" : "なし";
}

String QuestListEntry::TimeToStartText() const {
  if (auto node = EarliestNode(*this, IsListedOrAnnounced, &CommonQuestNode::StartDate)) return node->TimeToStartText();
  return NodeList.Count() ? "" : "なし";
}

bool QuestListEntry::HasBegun() const {
  auto node = EarliestNode(*this, IsListed, &CommonQuestNode::StartDate);
  return node && node->NodeInfo->StartDate < Utility::GetServerTimeNow();
}
bool QuestListEntry::HasEnded() const {
  auto node = EarliestNode(*this, IsListed, &CommonQuestNode::EndDate);
  return node && TimeWindow{0, node->NodeInfo->EndDate}.HasEnded(Utility::GetServerTimeNow());
}

}  // namespace velden
