// The rules of the disaster event that its screens and others ask for.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/dictionary.h"
#include "state/modes/disaster_info.h"
#include "state/modes/disaster_notices.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct CommonEventDhdInfo;
struct QuestNodeInfo;

struct DisasterState {
  using Events = List<Ref<EventDodevoDidivaDisasterInfo>>;
  using Snapshots = List<Ref<EventDodevoDidivaDisasterItemBackupData>>;

  String BackupEventId = "";  // of the event that the home screen showed last
  DodevoDidivaDisasterNotifyLocalDataManager _dodevoDidivaDisasterNotifyLocalDataManager;
  Events _eventDhdInfoList = Events::Empty();
  Snapshots _eventdhdItemBackupDataList = Snapshots::Empty();                                   // one an event
  Dictionary<String, std::uint32_t> ReceivedUpTo = Dictionary<String, std::uint32_t>::Empty();  // points, by event
};

// Formerly DodevoDidivaDisasterCommon.
struct Disaster {
  static inline constinit Global<DisasterState> state;

  // The first node that is open, whose results are still to be seen, or that is being prepared. Null: none.
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetDelayOpenQuestNodeInfo();
  static Ref<QuestNodeInfo> GetPrepareQuestNodeInfo();

  static bool IsOpenDodevoDidivaDisaster();
  static bool IsDelayOpenDodevoDidivaDisaster();
  static bool IsPrepareDodevoDidivaDisaster();
  static bool IsHeld();  // any of the three
  static bool IsPrepareQuestNodeInfo(const String& nodeId);
  static bool IsChallengeDodevoDidivaDisaster();  // an open node has plays left

  // The events that were running at the last update.
  static void UpdateEventDhdInfoList();
  static DisasterState::Events GetEventDodevoDidivaDisasterInfoList() { return state->_eventDhdInfoList; }
  static Ref<EventDodevoDidivaDisasterInfo> GetDodevoDidivaDisasterInfo(const String& nodeId);  // null: none

  static std::uint32_t PointsOf(const CommonEventDhdInfo& event);  // that the player holds
  // The points of open disasters that battles of a node elsewhere bring.
  static List<String> PointsFrom(EnumQuestCategory category, const String& nodeId);

  // Their points, from one snapshot to the next.
  static void EventDhdItemBackup();
  static Ref<EventDodevoDidivaDisasterItemBackupData> GetEventDhdItemBackup(const String& baseEventId);  // null: none
  static std::uint32_t NewPoints(const String& baseEventId);  // earned since home last showed them
  static bool IsEventDhdAnimationEnd(const String& baseEventId);
  static void SetEventDhdAnimationEnd(const String& baseEventId, bool flg);
  static std::uint32_t RequestsAbove(std::uint32_t playMax, const String& subjugationId);  // how many more he holds

  // The quests of the node that can be played and have not been announced since the disaster came.
  static List<String> QuestReleaseNotifyCheck(const Ref<QuestNodeInfo>& nodeInfo);
  static void QuestReleaseNotifyCheckOk(const QuestNodeInfo& node, const String& questId);
};

}  // namespace velden
