// The way to the passes on sale, from any screen.
#pragma once
#include "engine/objects/task.h"

namespace velden {

// Ends when the sale has closed. Whoever shows what passes give should refresh it then.
Task OpenSpecialPassSale();

}  // namespace velden
