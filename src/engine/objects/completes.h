// For a step that may fail, when its caller must go on either way:
//
//   if (!co_await Completes(this, Load())) co_await TellThatItFailed();
#pragma once
#include "engine/objects/task.h"

namespace velden {

// Starts the task on `owner`. False: it was cut off, as by an exception.
TaskOf<bool> Completes(Ptr<Component> owner, Task task);

}  // namespace velden
