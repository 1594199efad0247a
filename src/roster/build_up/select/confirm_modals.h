// The windows that list what a build-up consumes, and ask.
//
//   if (!co_await ConfirmBuildup(type, ladder.Materials().ConsumedItems())) co_return;
#pragma once
#include "engine/objects/task.h"
#include "roster/build_up/ladder/materials.h"
#include "roster/build_up/step_status.h"

namespace velden {

// For level-ups. `text` replaces the usual question. `isSkillChange` is for the change of an accessory's skill: the
// window then lists only the last of the materials, and warns.
TaskOf<bool> ConfirmLevelup(BuildupMaterialList materials, String text = "", bool isSkillChange = false);

// For all other build-ups. `commonItemName` names the material that makes up for missing ones, if any does.
TaskOf<bool> ConfirmBuildup(BuildupType type, BuildupMaterialList materials, String commonItemName = "");

}  // namespace velden
