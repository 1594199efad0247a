// What the servers tell of a disaster with its event.
#pragma once
#include "sandbox/player/player.h"

namespace velden {

struct CommonEventDhdInfo;

namespace sandbox {

CommonEventDhdInfo DisasterInfoOf(const Player& player, const String& eventId);  // an empty one: it is none

}  // namespace sandbox
}  // namespace velden
