// The plays that a node has left, and what a disaster's quest asks of the player beside the servers' own locks.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterQuestDragonHeavenDisasterQuestRecord;
struct QuestNodeInfo;

// Of a disaster's node the requests that the player holds beyond its maximum are plays, too.
struct NodePlays {
  std::uint32_t left = 0, most = 0;
  static NodePlays Of(const QuestNodeInfo& node);
};

// Why the quest can't be played now; empty: it can.
String DisasterLockText(const QuestNodeInfo& node, const MasterQuestDragonHeavenDisasterQuestRecord& quest);

}  // namespace velden
