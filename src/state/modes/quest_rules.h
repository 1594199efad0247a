// What a disaster's quest asks of the player, beside the servers' own locks.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterQuestDodevoDidivaDisasterQuestRecord;
struct QuestNodeInfo;

// The plays of a node. Requests that the player holds beyond its maximum are plays, too.
struct DisasterPlays {
  std::uint32_t left = 0, most = 0;
  static DisasterPlays Of(const QuestNodeInfo& node);
};

// Why the quest can't be played now; empty: it can.
String DisasterLockText(const QuestNodeInfo& node, const MasterQuestDodevoDidivaDisasterQuestRecord& quest);

}  // namespace velden
