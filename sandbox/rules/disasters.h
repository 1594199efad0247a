// What the servers tell of a disaster with its event.
#pragma once
#include "sandbox/player/player.h"

namespace velden {

struct CommonEventDisasterInfo;
struct QuestRow;

namespace sandbox {

CommonEventDisasterInfo DisasterInfoOf(const String& eventId);  // an empty one: it is none

// What a win brings if a disaster names the quest's node as a place where certificates are found. A tower's floors have
// them among their rewards.
Items CertificatesFor(const Player& player, const QuestRow& quest);

}  // namespace sandbox
}  // namespace velden
