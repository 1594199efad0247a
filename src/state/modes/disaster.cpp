#include "state/modes/disaster.h"

#include <functional>

#include "api/quest/events.h"
#include "basics/define.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "master/enums/items.h"
#include "master/quests/disaster_quests.h"
#include "state/holdings.h"
#include "state/modes/node_plays.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/records/quest_records.h"

namespace velden {
namespace {

template <class Match>
Ref<QuestNodeInfo> FirstDisasterNode(Match match) {
  for (auto& entry : VeldenManager::state->quests->disasterQuestList)
    for (auto& node : entry->NodeList)
      if (std::invoke(match, *node)) return node;
  return nullptr;
}

bool HasDisaster() { return Utility::IsAppVersion(VersionComparison::AT_LEAST, "2.00.00") && !IsInTutorial(); }

bool DeservesNotice(const MasterQuestDragonHeavenDisasterQuestRecord& quest) {
  return static_cast<EnumQuestDisasterTab>(quest.TabType) != EnumQuestDisasterTab::MATERIAL_GET &&
         static_cast<EnumQuestType>(quest.QuestType) != EnumQuestType::SCENARIO;
}

// A quest is announced only once, so not before it can be played.
bool CanBePlayed(const QuestNodeInfo& node, const CommonQuestInfo& info,
                 const MasterQuestDragonHeavenDisasterQuestRecord& quest) {
  return (node.IsOpenNode() || node.IsAnnounced()) && !info.IsLocked && info.OwnWindow().IsOpen() &&
         DisasterLockText(node, quest).IsNullOrEmpty();
}

}  // namespace

// ---- dates

Ref<QuestNodeInfo> Disaster::FindOpenNode() { return FirstDisasterNode(&QuestNodeInfo::IsOpenNode); }
Ref<QuestNodeInfo> Disaster::FindClosedNode() { return FirstDisasterNode(&QuestNodeInfo::IsClosedButListed); }
Ref<QuestNodeInfo> Disaster::FindAnnouncedNode() { return FirstDisasterNode(&QuestNodeInfo::IsAnnounced); }

bool Disaster::IsOpen() { return HasDisaster() && FindOpenNode(); }
bool Disaster::IsClosedButListed() { return HasDisaster() && FindClosedNode(); }
bool Disaster::IsAnnounced() { return HasDisaster() && FindAnnouncedNode(); }
bool Disaster::IsHeld() { return IsAnnounced() || IsOpen() || IsClosedButListed(); }

bool Disaster::IsAnnouncedNode(const String& nodeId) {
  return !IsInTutorial() &&
         FirstDisasterNode([&](auto& node) { return node.NodeInfo->Id == nodeId && node.IsAnnounced(); });
}

bool Disaster::EndsWithPlaysLeft() {
  return bool(FirstDisasterNode([](auto& node) {
    return node.IsOnLastDay() && !node.IsAnnounced() && !node.IsClosedButListed() && NodePlays::Of(node).left;
  }));
}

// ---- running events

bool RunningDisaster::HasNode(const String& nodeId) const { return Record->TargetNodeIdsArray.Contains(nodeId); }

void Disaster::RefreshEvents() {
  state->_runningEvents.Clear();
  for (auto& event : VeldenManager::state->quests->eventInfoList) {
    auto& disaster = event->DisasterInfo;
    if (disaster && !disaster->TargetNodeIdsArray.IsNullOrEmpty() &&
        TimeWindow{event->StartDate, event->EndDate}.IsOpen())
      state->_runningEvents.Add(New<RunningDisaster>(event->MasterEventBaseId, disaster));
  }
}

Ref<RunningDisaster> Disaster::EventOfNode(const String& nodeId) {
  auto* event = state->_runningEvents.Find([&](auto& info) { return info->HasNode(nodeId); });
  return event ? *event : nullptr;
}

// ---- points

std::uint32_t Disaster::PointsOf(const CommonEventDisasterInfo& event) {
  return Holdings::GetItemAmount(EnumItemType::EVENT_POINT, event.TargetEventPointId);
}

List<String> Disaster::PointIdsFrom(EnumQuestCategory category, const String& nodeId) {
  auto points = List<String>::Empty();
  auto isNamedBy = [&](auto& reference) {
    auto target = New<CommonEventTargetQuestInfo>(reference->NodeAndGroupCategory, reference->NodeAndGroupId);
    return EventEffects::CoversNode(category, nodeId, {target});
  };
  for (auto& event : state->_runningEvents) {
    auto isCounting = [&](auto& node) {
      return event->HasNode(node.NodeInfo->Id) && (node.IsAnnounced() || node.IsOpenNode());
    };
    if (FirstDisasterNode(isCounting) && event->Record->ReferenceQuestInfosArray.Any(isNamedBy))
      points.Add(event->Record->TargetEventPointId);
  }
  return points;
}

void Disaster::SnapshotPoints() {
  for (auto& event : state->_runningEvents) {
    auto before = SnapshotOf(event->MasterEventBaseId);
    auto snapshot =
        New<DisasterPoints>(event->MasterEventBaseId, event->Record->TargetEventPointId, PointsOf(*event->Record));
    if (before && before->PointNum < snapshot->PointNum) snapshot->PointsWon = snapshot->PointNum - before->PointNum;
    state->_snapshots.Remove(before);
    state->_snapshots.Add(snapshot);
  }
}

Ref<DisasterPoints> Disaster::SnapshotOf(const String& baseEventId) {
  auto* snapshot = state->_snapshots.Find([&](auto& data) { return data->BaseEventId == baseEventId; });
  return snapshot ? *snapshot : nullptr;
}

std::uint32_t Disaster::NewPoints(const String& baseEventId) {
  auto snapshot = SnapshotOf(baseEventId);
  return snapshot ? snapshot->PointsWon : 0;
}

bool Disaster::WereNewPointsShown(const String& baseEventId) {
  auto snapshot = SnapshotOf(baseEventId);
  return snapshot && snapshot->WasShown;
}

void Disaster::MarkNewPointsShown(const String& baseEventId) {
  if (auto snapshot = SnapshotOf(baseEventId)) snapshot->WasShown = true;
}

std::uint32_t Disaster::RequestsAbove(std::uint32_t playMax, const String& subjugationId) {
  std::uint32_t held = Holdings::GetItemAmount(EnumItemType::SUBJUGATION_REQUEST, subjugationId);
  return held - std::min(held, playMax);
}

// ---- announcements

List<String> Disaster::QuestsToAnnounce(const Ref<QuestNodeInfo>& nodeInfo) {
  auto released = List<String>::Empty();
  if (!nodeInfo) return released;
  const String& nodeId = nodeInfo->NodeInfo->Id;
  if (!EventOfNode(nodeId)) return released;
  auto& notices = state->_notices;
  notices.Load();
  for (auto& info : nodeInfo->CommonQuestInfos) {
    auto quest = MasterQuestDragonHeavenDisasterQuest::Instance().Get(info->MasterQuestId);
    if (quest && DeservesNotice(*quest) && CanBePlayed(*nodeInfo, *info, *quest) &&
        !notices.FindNotice(nodeInfo->IdOfThisTime(), nodeId, quest->Id))
      released.Add(quest->Id);
  }
  return released;
}

void Disaster::MarkAsAnnounced(const QuestNodeInfo& node, const String& questId) {
  const String& nodeId = node.NodeInfo->Id;
  auto& notices = state->_notices;
  String current = node.IdOfThisTime();
  notices.Load()->QuestDataList.RemoveAll(
      [&](auto& notice) { return !notice || (notice->NodeId == nodeId && notice->EventId != current); });
  notices.AddNotice(current, nodeId, questId);
}

}  // namespace velden
