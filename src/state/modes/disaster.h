// The rules of the disaster event, for its own screens and others.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/dictionary.h"
#include "state/modes/disaster_info.h"
#include "state/modes/disaster_notices.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
struct CommonEventDisasterInfo;
struct QuestNodeInfo;

struct DisasterState {
  using Events = List<Ref<RunningDisaster>>;
  using Snapshots = List<Ref<DisasterPoints>>;

  String ShownEventId = "";  // of the event that the home screen showed last
  DisasterNotices _notices;
  Events _runningEvents = Events::Empty();
  Snapshots _snapshots = Snapshots::Empty();  // one for each event
  // By event: up to how many points the rewards have been received.
  Dictionary<String, std::uint32_t> ReceivedUpTo = Dictionary<String, std::uint32_t>::Empty();
};

struct Disaster {
  static inline constinit Global<DisasterState> state;

  // The first node that is open; that has closed but still shows its results; that is announced. Null: none.
  static Ref<QuestNodeInfo> FindOpenNode();
  static Ref<QuestNodeInfo> FindClosedNode();
  static Ref<QuestNodeInfo> FindAnnouncedNode();

  static bool IsOpen();
  static bool IsClosedButListed();
  static bool IsAnnounced();
  static bool IsHeld();  // any of the three
  static bool IsAnnouncedNode(const String& nodeId);
  static bool EndsWithPlaysLeft();  // an event ends within a day and the player has plays left

  // The events that were running at the last update.
  static void RefreshEvents();
  static DisasterState::Events RunningEvents() { return state->_runningEvents; }
  static Ref<RunningDisaster> EventOfNode(const String& nodeId);  // null: none

  static std::uint32_t PointsOf(const CommonEventDisasterInfo& event);  // that the player holds
  // The disaster points that battles in a node outside the disaster bring, from its announcement to its end.
  static List<String> PointIdsFrom(EnumQuestCategory category, const String& nodeId);

  // Notes the running events' points, and how many have come since the last snapshot.
  static void SnapshotPoints();
  static Ref<DisasterPoints> SnapshotOf(const String& baseEventId);  // null: none
  static std::uint32_t NewPoints(const String& baseEventId);         // earned since home last showed them
  static bool WereNewPointsShown(const String& baseEventId);
  static void MarkNewPointsShown(const String& baseEventId);
  // The subjugation requests that the player holds beyond `playMax`.
  static std::uint32_t RequestsAbove(std::uint32_t playMax, const String& subjugationId);

  // The quests of the node that can be played and have not been announced since the disaster came.
  static List<String> QuestsToAnnounce(const Ref<QuestNodeInfo>& nodeInfo);
  static void MarkAsAnnounced(const QuestNodeInfo& node, const String& questId);
};

}  // namespace velden
