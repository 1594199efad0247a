#include "engine/objects/task.h"

#include "engine/objects/component.h"
#include "engine/objects/world.h"

namespace velden {

std::coroutine_handle<> TaskFrame::Finish::await_suspend(std::coroutine_handle<>) noexcept {
  if (!ended.outer) return std::noop_coroutine();
  ended.run->_innermost = ended.outer;
  return ended.outer->coroutine;
}

std::coroutine_handle<> Task::await_suspend(WaitingTask outer) {
  _frame->run = outer.frame.run;
  _frame->outer = &outer.frame;
  _frame->run->_innermost = _frame;
  return _frame->coroutine;
}

void WaitCondition::await_suspend(WaitingTask task) { task.frame.run->_wait = this; }

NextFrame::NextFrame(int frames) : _frame(World::Current().frame + frames) {}
bool NextFrame::IsOver() { return World::Current().frame >= _frame; }
Seconds::Seconds(float seconds) : _end(World::Current().time + seconds) {}
bool Seconds::IsOver() { return World::Current().time >= _end; }

bool StartedTask::IsOver() const { return !_run || _run->state() != TaskRun::State::WAITING; }
void StartedTask::Stop() {
  if (Ref<TaskRun> run = _run) run->Stop();
}
bool StartedTask::await_ready() const { return !_run || _run->state() == TaskRun::State::DONE; }
void StartedTask::await_suspend(WaitingTask outer) {
  TaskRun* waiter = outer.frame.run;
  if (_run->state() == TaskRun::State::CUT_OFF)
    waiter->_mustStop = true;
  else
    _run->_waiters.push_back(waiter->Self());
}

void TaskRun::Begin(Block* own) {
  _block = own;
  if (!_innermost) return End(State::DONE);
  _innermost->run = this;
  Resume();
}
TaskRun::~TaskRun() = default;

void TaskRun::Step() {
  if (_state != State::WAITING || _isStepping) return;
  if (HasHolderGone()) return End(State::CUT_OFF);
  if (!_wait) return;
  Ref<TaskRun> self = Self();
  _isStepping = true;
  bool over = false;
  try {
    over = _wait->IsOver();
  } catch (...) {
    LogFailure();
    _mustStop = true;
  }
  _isStepping = false;
  if (_mustStop)
    End(State::CUT_OFF);
  else if (over)
    Resume();
}

void TaskRun::Resume() {
  Ref<TaskRun> self = Self();
  _wait = nullptr;
  _isStepping = true;
  _innermost->coroutine.resume();
  _isStepping = false;
  TaskFrame* task = _task._frame;
  if (task->coroutine.done()) {
    bool failed = bool(task->error);
    try {
      if (failed) std::rethrow_exception(task->error);
    } catch (...) {
      LogFailure();
    }
    End(failed ? State::CUT_OFF : State::DONE);
  } else if (_mustStop) {
    End(State::CUT_OFF);
  }
}

void TaskRun::LogFailure() const { _owner ? _owner->LogCaught("task") : LogCaught("task"); }

void TaskRun::Stop() {
  if (_state != State::WAITING) return;
  if (_isStepping)
    _mustStop = true;  // called by its own step: it ends when that step returns
  else
    End(State::CUT_OFF);
}

void TaskRun::End(State state) {
  Ref<TaskRun> self = Self();
  _state = state;
  _wait = nullptr;
  {
    Task gone = std::move(_task);
  }  // destroys everything that it held
  for (auto& waiter : std::exchange(_waiters, {})) {
    if (state == State::CUT_OFF || waiter->HasHolderGone())
      waiter->Stop();
    else if (waiter->_state == State::WAITING)
      waiter->Resume();
  }
}

bool TaskRun::HasHolderGone() const {
  if (_state != State::WAITING) return false;
  for (TaskFrame* task = _innermost; task; task = task->outer)
    if (auto& life = task->life; life && life->over) return true;
  return false;
}

}  // namespace velden
