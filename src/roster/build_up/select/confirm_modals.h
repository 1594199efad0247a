// The windows that list what a build-up consumes, and ask.
//
//   if (!co_await ConfirmBuildup(type, ladder.Materials().ConsumedItems())) co_return;
#pragma once
#include "engine/objects/task.h"
#include "roster/build_up/ladder/materials.h"
#include "roster/build_up/step_status.h"

namespace velden {

// Of a level up. An empty `text` keeps its question. With `isSkillChange` it shows the last item's cost alone, and a
// warning, as for the change of an accessory's skill.
TaskOf<bool> ConfirmLevelup(BuildupItemList itemList, String text = "", bool isSkillChange = false);

// Of the other kinds. `commonItemName` names the material that makes up for missing ones, if any does.
TaskOf<bool> ConfirmBuildup(BuildupType type, BuildupItemList itemList, String commonItemName = "");

}  // namespace velden
