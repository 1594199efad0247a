// The web page "遊び方" of the current tower.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

enum class HowToView : std::int32_t;

String TowerHowToPath();  // empty: it has none
Task OpenTowerHowTo(HowToView firstView);

}  // namespace velden
