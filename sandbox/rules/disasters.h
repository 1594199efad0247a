// What the servers tell of a disaster with its event.
#pragma once
#include "sandbox/player/player.h"

namespace velden {

struct CommonEventDhdInfo;
struct QuestRow;

namespace sandbox {

CommonEventDhdInfo DisasterInfoOf(const String& eventId);  // an empty one: it is none

// That a win brings where a running disaster refers to its node, or a cleared floor of such a tower.
Items CertificatesFor(const Player& player, const QuestRow& quest);
Items CertificatesFor(const Player& player, const String& towerId);

}  // namespace sandbox
}  // namespace velden
