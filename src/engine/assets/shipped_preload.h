// Reads a shipped picture or atlas on a worker, so that it is loaded before a template needs it.
#pragma once
#include "engine/assets/asset.h"
#include "engine/objects/task.h"

namespace velden {

Task PreloadShipped(String path, Asset::Type type);  // Shipped::Load reports what fails here

}  // namespace velden
