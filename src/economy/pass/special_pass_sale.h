// The way to the passes on sale, from any screen.
#pragma once
#include "engine/objects/task.h"

namespace velden {

struct MasterSpecialPassPassRecord;

// Until it has closed; then whoever shows what passes give looks again.
Task OpenSpecialPassSale();

std::uint32_t OrbsFor(const MasterSpecialPassPassRecord& pass);  // those of the player that can pay for it

}  // namespace velden
