// The web page "遊び方" of the current tower.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

enum class LogRequest_HOWTO_IS_FIRST_VIEW : std::int32_t;

String TowerHowToPath();  // empty: it has none
Task OpenTowerHowTo(LogRequest_HOWTO_IS_FIRST_VIEW firstView);

}  // namespace velden
