#include "state/modes/disaster.h"

#include <functional>

#include "api/quest/events.h"
#include "basics/define.h"
#include "basics/utility.h"
#include "basics/window.h"
#include "master/enums/items.h"
#include "master/quests/disaster_quests.h"
#include "state/belongings.h"
#include "state/modes/quest_rules.h"
#include "state/quest/limited_time_passive_skill.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

template <class Match>
Ref<QuestNodeInfo> FirstDisasterNode(Match match) {
  for (auto& category : VeldenManager::state->quests->dodevoDidivaDisasterQuestList)
    for (auto& node : category->NodeList)
      if (std::invoke(match, *node)) return node;
  return nullptr;
}

bool HasDisaster() {
  return Utility::CheckAppVersion("2.00.00", Common::Define::CHECK_APP_VERSION::EQUAL_AND_OVER) && !IsInTutorial();
}

bool DeservesNotice(const MasterQuestDodevoDidivaDisasterQuestRecord& quest) {
  return static_cast<EnumQuestDhdTab>(quest.TabType) != EnumQuestDhdTab::MATERIAL_GET &&
         static_cast<EnumQuestType>(quest.QuestType) != EnumQuestType::SCENARIO;
}

// A quest is announced only once, so not before it can be played.
bool CanBePlayed(const QuestNodeInfo& node, const CommonQuestInfo& info,
                 const MasterQuestDodevoDidivaDisasterQuestRecord& quest) {
  return (node.IsOpenNode() || node.IsPrepareNode()) && !info.IsLock && info.OwnWindow().IsOpen() &&
         DisasterLockText(node, quest).IsNullOrEmpty();
}

}  // namespace

// ---- dates

Ref<QuestNodeInfo> Disaster::GetOpenQuestNodeInfo() { return FirstDisasterNode(&QuestNodeInfo::IsOpenNode); }
Ref<QuestNodeInfo> Disaster::GetDelayOpenQuestNodeInfo() { return FirstDisasterNode(&QuestNodeInfo::IsDelayOpenNode); }
Ref<QuestNodeInfo> Disaster::GetPrepareQuestNodeInfo() { return FirstDisasterNode(&QuestNodeInfo::IsPrepareNode); }

bool Disaster::IsOpenDodevoDidivaDisaster() { return HasDisaster() && GetOpenQuestNodeInfo(); }
bool Disaster::IsDelayOpenDodevoDidivaDisaster() { return HasDisaster() && GetDelayOpenQuestNodeInfo(); }
bool Disaster::IsPrepareDodevoDidivaDisaster() { return HasDisaster() && GetPrepareQuestNodeInfo(); }
bool Disaster::IsHeld() {
  return IsPrepareDodevoDidivaDisaster() || IsOpenDodevoDidivaDisaster() || IsDelayOpenDodevoDidivaDisaster();
}

bool Disaster::IsPrepareQuestNodeInfo(const String& nodeId) {
  return !IsInTutorial() &&
         FirstDisasterNode([&](auto& node) { return node.NodeInfo->Id == nodeId && node.IsPrepareNode(); });
}

bool Disaster::IsChallengeDodevoDidivaDisaster() {
  return bool(FirstDisasterNode([](auto& node) {
    return node.IsOpenNode() && !node.IsPrepareNode() && !node.IsDelayOpenNode() && NodePlays::Of(node).left;
  }));
}

// ---- running events

bool EventDodevoDidivaDisasterInfo::IsFindNode(const String& nodeId) const {
  return CommonEventDhdInfo->TargetNodeIdsArray.Contains(nodeId);
}

void Disaster::UpdateEventDhdInfoList() {
  state->_eventDhdInfoList.Clear();
  for (auto& event : VeldenManager::state->quests->EventInfoList) {
    auto& disaster = event->DodevoDidivaDisasterInfo;
    if (disaster && !disaster->TargetNodeIdsArray.IsNullOrEmpty() && Window{event->StartDate, event->EndDate}.IsOpen())
      state->_eventDhdInfoList.Add(New<EventDodevoDidivaDisasterInfo>(event->MasterEventBaseId, disaster));
  }
}

Ref<EventDodevoDidivaDisasterInfo> Disaster::GetDodevoDidivaDisasterInfo(const String& nodeId) {
  auto* event = state->_eventDhdInfoList.Find([&](auto& info) { return info->IsFindNode(nodeId); });
  return event ? *event : nullptr;
}

// ---- points

std::uint32_t Disaster::PointsOf(const CommonEventDhdInfo& event) {
  return Stock::GetItemAmount(EnumItemType::EVENT_POINT, event.TargetEventPointId);
}

List<String> Disaster::PointsFrom(EnumQuestCategory category, const String& nodeId) {
  auto points = List<String>::Empty();
  auto isNamedBy = [&](auto& place) {
    auto target = New<CommonEventTargetQuestInfo>(place->NodeAndGroupCategory, place->NodeAndGroupId);
    return LimitedTimePassiveSkill::IsTargetEvent(category, nodeId, {target});
  };
  for (auto& event : state->_eventDhdInfoList) {
    auto isOpenNodeOfIt = [&](auto& node) { return event->IsFindNode(node.NodeInfo->Id) && node.IsOpenNode(); };
    if (FirstDisasterNode(isOpenNodeOfIt) && event->CommonEventDhdInfo->ReferenceQuestInfosArray.Any(isNamedBy))
      points.Add(event->CommonEventDhdInfo->TargetEventPointId);
  }
  return points;
}

void Disaster::EventDhdItemBackup() {
  for (auto& event : state->_eventDhdInfoList) {
    auto before = GetEventDhdItemBackup(event->MasterEventBaseId);
    auto snapshot = New<EventDodevoDidivaDisasterItemBackupData>(
        event->MasterEventBaseId, event->CommonEventDhdInfo->TargetEventPointId, PointsOf(*event->CommonEventDhdInfo));
    if (before && before->PointNum < snapshot->PointNum) snapshot->DiffPoint = snapshot->PointNum - before->PointNum;
    state->_eventdhdItemBackupDataList.Remove(before);
    state->_eventdhdItemBackupDataList.Add(snapshot);
  }
}

Ref<EventDodevoDidivaDisasterItemBackupData> Disaster::GetEventDhdItemBackup(const String& baseEventId) {
  auto* snapshot =
      state->_eventdhdItemBackupDataList.Find([&](auto& data) { return data->BaseEventId == baseEventId; });
  return snapshot ? *snapshot : nullptr;
}

std::uint32_t Disaster::NewPoints(const String& baseEventId) {
  auto snapshot = GetEventDhdItemBackup(baseEventId);
  return snapshot ? snapshot->DiffPoint : 0;
}

bool Disaster::IsEventDhdAnimationEnd(const String& baseEventId) {
  auto snapshot = GetEventDhdItemBackup(baseEventId);
  return snapshot && snapshot->IsAnimationEnd;
}

void Disaster::SetEventDhdAnimationEnd(const String& baseEventId, bool flg) {
  if (auto snapshot = GetEventDhdItemBackup(baseEventId)) snapshot->IsAnimationEnd = flg;
}

std::uint32_t Disaster::RequestsAbove(std::uint32_t playMax, const String& subjugationId) {
  std::uint32_t held = Stock::GetItemAmount(EnumItemType::SUBJUGATION_REQUEST, subjugationId);
  return held - std::min(held, playMax);
}

// ---- announcements

List<String> Disaster::QuestReleaseNotifyCheck(const Ref<QuestNodeInfo>& nodeInfo) {
  auto released = List<String>::Empty();
  if (!nodeInfo) return released;
  const String& nodeId = nodeInfo->NodeInfo->Id;
  if (!GetDodevoDidivaDisasterInfo(nodeId)) return released;
  auto& notices = state->_dodevoDidivaDisasterNotifyLocalDataManager;
  notices.Load();
  for (auto& info : nodeInfo->CommonQuestInfos) {
    auto quest = MasterQuestDodevoDidivaDisasterQuest::Instance().Get(info->MasterQuestId);
    if (quest && DeservesNotice(*quest) && CanBePlayed(*nodeInfo, *info, *quest) &&
        !notices.IsExistLocalData(nodeInfo->IdOfThisTime(), nodeId, quest->Id))
      released.Add(quest->Id);
  }
  return released;
}

void Disaster::QuestReleaseNotifyCheckOk(const QuestNodeInfo& node, const String& questId) {
  const String& nodeId = node.NodeInfo->Id;
  auto& notices = state->_dodevoDidivaDisasterNotifyLocalDataManager;
  String current = node.IdOfThisTime();
  notices.Load()->QuestDataList.RemoveAll(
      [&](auto& notice) { return !notice || (notice->NodeId == nodeId && notice->EventId != current); });
  notices.AddData(current, nodeId, questId);
}

}  // namespace velden
