// Riders and tavrins that the player need not own, fully grown or as they begin.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

// Null: there is no such unit.
Ref<RiderInfo> CreateRiderInfo(const String& riderId, bool isFullyGrown = true);
Ref<TavrinInfo> CreateTavrinInfo(const String& tavrinId, bool isFullyGrown = true);

}  // namespace velden
