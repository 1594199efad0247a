#include "engine/objects/completes.h"

#include "engine/objects/component.h"

namespace velden {

static Task NoteEnd(Task task, Ref<bool> isComplete) {
  co_await std::move(task);
  *isComplete = true;
}

TaskOf<bool> Completes(Ptr<Component> owner, Task task) {
  auto isComplete = New<bool>(false);
  co_await owner->StartTask(NoteEnd(std::move(task), isComplete)).AnyEnd();
  co_return *isComplete;
}

}  // namespace velden
