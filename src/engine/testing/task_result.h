// For tests: starts a task, and keeps its result.
//
//   TaskResult<RunOutcome> run(screen, WebRequestManager::RunInOrder(calls));
//   stage.WaitUntil([&] { return run.IsOver(); });
//   EXPECT_TRUE(run->leadsToTitle);
#pragma once
#include "engine/objects/component.h"

namespace velden {

template <class T>
class TaskResult {
 public:
  TaskResult(Ptr<Component> owner, TaskOf<T> task) : _run(owner->StartTask(Keep(std::move(task), _value))) {}
  bool IsOver() const { return _run.IsOver(); }
  void Stop() { _run.Stop(); }
  const T& operator*() const { return _value->value(); }  // throws if there is no result yet
  const T* operator->() const { return &**this; }

 private:
  static Task Keep(TaskOf<T> task, Ref<std::optional<T>> value) { *value = co_await task; }
  Ref<std::optional<T>> _value = New<std::optional<T>>();
  StartedTask _run;  // declared after `_value`, which it uses
};

}  // namespace velden
