// Reads a shipped picture or atlas on a worker, so that the template that names it later finds it loaded.
#pragma once
#include "engine/assets/asset.h"
#include "engine/objects/task.h"

namespace velden {

Task PreloadShipped(String path, Asset::Type type);  // what fails is left for Shipped::Load to report

}  // namespace velden
