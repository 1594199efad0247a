// What the servers tell of a disaster with its event.
#pragma once
#include "sandbox/player/player.h"

namespace velden {

struct CommonEventDisasterInfo;
struct QuestRow;

namespace sandbox {

CommonEventDisasterInfo DisasterInfoOf(const String& eventId);  // an empty one: it is none

// That a win brings where a running disaster refers to its node. Those of a tower's floors stand among their rewards.
Items CertificatesFor(const Player& player, const QuestRow& quest);

}  // namespace sandbox
}  // namespace velden
