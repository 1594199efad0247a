#include "engine/objects/task.h"

#include "engine/objects/component.h"
#include "engine/objects/world.h"

namespace velden {

std::coroutine_handle<> Task::Finish::await_suspend(Handle ended) noexcept {
  auto& promise = ended.promise();
  if (!promise.outer) return std::noop_coroutine();
  promise.run->_innermost = promise.outer;
  return promise.outer;
}

Task::Handle Task::await_suspend(Handle outer) {
  auto& inner = _handle.promise();
  inner.run = outer.promise().run;
  inner.outer = outer;
  inner.run->_innermost = _handle;
  return _handle;
}

void WaitCondition::await_suspend(Task::Handle task) { task.promise().run->_wait = this; }

NextFrame::NextFrame(int frames) : _frame(World::Current().frame + frames) {}
bool NextFrame::IsOver() { return World::Current().frame >= _frame; }
Seconds::Seconds(float seconds) : _end(World::Current().time + seconds) {}
bool Seconds::IsOver() { return World::Current().time >= _end; }

bool Started::IsOver() const { return !_run || _run->state() != TaskRun::State::WAITING; }
void Started::Stop() {
  if (Ref<TaskRun> run = _run) run->Stop();
}
bool Started::await_ready() const { return !_run || _run->state() == TaskRun::State::DONE; }
void Started::await_suspend(Task::Handle outer) {
  TaskRun* waiter = outer.promise().run;
  if (_run->state() == TaskRun::State::CUT_OFF)
    waiter->_stopped = true;
  else
    _run->_waiters.push_back(waiter->Self());
}

Ref<TaskRun> TaskRun::Start(Component* owner, Task task) {
  auto run = New<TaskRun>(owner, std::move(task));
  run->_block = run.block();
  if (run->_innermost) {
    run->_innermost.promise().run = run.get();
    run->Resume();
  } else {
    run->End(State::DONE);
  }
  return run;
}
TaskRun::~TaskRun() = default;

void TaskRun::Step() {
  if (_state != State::WAITING || _stepping) return;
  if (HolderGone()) return End(State::CUT_OFF);
  if (!_wait) return;
  Ref<TaskRun> self = Self();
  _stepping = true;
  bool over = false;
  try {
    over = _wait->IsOver();
  } catch (...) {
    LogFailure();
    _stopped = true;
  }
  _stepping = false;
  if (_stopped)
    End(State::CUT_OFF);
  else if (over)
    Resume();
}

void TaskRun::Resume() {
  Ref<TaskRun> self = Self();
  _wait = nullptr;
  _stepping = true;
  _innermost.resume();
  _stepping = false;
  Task::Handle task = _task._handle;
  if (task.done()) {
    bool failed = bool(task.promise().error);
    try {
      if (failed) std::rethrow_exception(task.promise().error);
    } catch (...) {
      LogFailure();
    }
    End(failed ? State::CUT_OFF : State::DONE);
  } else if (_stopped) {
    End(State::CUT_OFF);
  }
}

void TaskRun::LogFailure() const { _owner ? _owner->LogCaught("task") : LogCaught("task"); }

void TaskRun::Stop() {
  if (_state != State::WAITING) return;
  if (_stepping)
    _stopped = true;  // it is further up this very call
  else
    End(State::CUT_OFF);
}

void TaskRun::End(State state) {
  Ref<TaskRun> self = Self();
  _state = state;
  _wait = nullptr;
  {
    Task gone = std::move(_task);
  }  // what it held lets go here
  for (auto& waiter : std::exchange(_waiters, {})) {
    if (state == State::CUT_OFF || waiter->HolderGone())
      waiter->Stop();
    else if (waiter->_state == State::WAITING)
      waiter->Resume();
  }
}

bool TaskRun::HolderGone() const {
  if (_state != State::WAITING) return false;
  for (Task::Handle task = _innermost; task; task = task.promise().outer)
    if (auto& life = task.promise().life; life && life->over) return true;
  return false;
}

}  // namespace velden
