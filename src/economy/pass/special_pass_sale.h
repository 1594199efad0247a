// The way to the passes on sale, from any screen.
#pragma once
#include "engine/objects/task.h"

namespace velden {

// Until it has closed; then whoever shows what passes give looks again.
Task OpenSpecialPassSale();

}  // namespace velden
