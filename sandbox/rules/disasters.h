// What the servers say about a disaster together with its event.
#pragma once
#include "sandbox/player/player.h"

namespace velden {

struct CommonEventDisasterInfo;
struct QuestRow;

namespace sandbox {

CommonEventDisasterInfo DisasterInfoOf(const String& eventId);  // empty if it isn't a disaster

// The certificates that a win brings, if a disaster names the quest's node as a place to find them. On a tower's floors
// they are among the rewards.
Items CertificatesFor(const Player& player, const QuestRow& quest);

}  // namespace sandbox
}  // namespace velden
