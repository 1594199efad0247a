// The plays that a node has left, and the conditions of a disaster's quest that the servers' locks don't cover.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterQuestDragonHeavenDisasterQuestRecord;
struct QuestNodeInfo;

// In a disaster's node, subjugation requests beyond its maximum of plays count as plays, too.
struct NodePlays {
  std::uint32_t left = 0, most = 0;
  static NodePlays Of(const QuestNodeInfo& node);
};

// Why the quest can't be played now; empty: it can.
String DisasterLockText(const QuestNodeInfo& node, const MasterQuestDragonHeavenDisasterQuestRecord& quest);

}  // namespace velden
