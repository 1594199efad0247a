// Work that spans frames: a task does a few steps, then waits.
#pragma once
#include <coroutine>
#include <exception>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/values/callback.h"

namespace velden {

class Component;
class TaskRun;

// The part that the coroutines of all tasks share, whatever their result.
struct TaskFrame {
  struct Finish {  // resumes the awaiting task at once
    TaskFrame& ended;
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<>) noexcept;
    void await_resume() noexcept {}
  };
  TaskFrame() = default;
  template <class Self, class... A>
    requires requires(Self& self) { self.life(); }
  TaskFrame(Self& self, A&...) : life(self.life()) {}
  std::suspend_always initial_suspend() noexcept { return {}; }
  Finish final_suspend() noexcept { return {*this}; }
  void unhandled_exception() { error = std::current_exception(); }

  std::coroutine_handle<> coroutine;
  Ref<Life> life;  // of the object whose member the task is
  TaskRun* run = nullptr;
  TaskFrame* outer = nullptr;
  std::exception_ptr error;
};

// Identifies the waiting task. await_suspend takes it in place of the coroutine's handle.
struct WaitingTask {
  template <class Promise>
  WaitingTask(std::coroutine_handle<Promise> handle) : frame(handle.promise()) {}
  TaskFrame& frame;
};

// A coroutine that has not begun. `co_await` it inside another task, or start it on a component.
class [[nodiscard]] Task {
 public:
  struct promise_type : TaskFrame {
    using TaskFrame::TaskFrame;
    Task get_return_object() { return Task::Of(*this); }
    void return_void() {}
  };

  Task() = default;
  Task(Task&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
  Task& operator=(Task&& other) noexcept {
    std::swap(_frame, other._frame);
    return *this;
  }
  ~Task() {
    if (_frame) _frame->coroutine.destroy();
  }
  explicit operator bool() const { return _frame; }

  bool await_ready() const { return !_frame; }
  std::coroutine_handle<> await_suspend(WaitingTask outer);
  void await_resume() {
    if (_frame && _frame->error) std::rethrow_exception(std::exchange(_frame->error, nullptr));
  }

 private:
  friend class TaskRun;
  template <class>
  friend class TaskOf;
  template <class Promise>
  static Task Of(Promise& promise) {
    promise.coroutine = std::coroutine_handle<Promise>::from_promise(promise);
    Task task;
    task._frame = &promise;
    return task;
  }
  TaskFrame* _frame = nullptr;
};

// A task with a result. Whoever waits for it must use the result: `if (!co_await Send()) co_return;`
template <class T>
class [[nodiscard]] TaskOf {
 public:
  struct promise_type : TaskFrame {
    using TaskFrame::TaskFrame;
    TaskOf get_return_object() { return TaskOf(Task::Of(*this)); }
    void return_value(T value) { result = std::move(value); }
    std::optional<T> result;
  };

  TaskOf() = default;  // from a door that leads nowhere: there is nothing to wait for, and the result is T()

  // The same task without its result, for callers that go on either way.
  Task IgnoringResult() && { return std::move(_task); }

  bool await_ready() const { return !_task; }
  std::coroutine_handle<> await_suspend(WaitingTask outer) { return _task.await_suspend(outer); }
  [[nodiscard]] T await_resume() {
    if (!_task) return T();
    _task.await_resume();
    return std::move(*static_cast<promise_type*>(_task._frame)->result);
  }

 private:
  explicit TaskOf(Task task) : _task(std::move(task)) {}
  Task _task;
};

// Several tasks for somebody else to start: Tasks{LoadIcons(), LoadTexts()}.
class [[nodiscard]] Tasks {
 public:
  template <class... T>
    requires(std::is_same_v<T, Task> && ...)
  explicit Tasks(T... tasks) {
    (_tasks.push_back(std::move(tasks)), ...);
  }
  void Add(Task task) { _tasks.push_back(std::move(task)); }
  auto begin() { return _tasks.begin(); }
  auto end() { return _tasks.end(); }
  int Count() const { return static_cast<int>(_tasks.size()); }

 private:
  std::vector<Task> _tasks;
};

// Is asked once a frame. The task goes on in the first frame in which IsOver() is true.
class WaitCondition {
 public:
  virtual ~WaitCondition() = default;
  virtual bool IsOver() = 0;
  bool await_ready() { return IsOver(); }
  void await_suspend(WaitingTask task);
  void await_resume() {}
};

class [[nodiscard]] NextFrame : public WaitCondition {
 public:
  explicit NextFrame(int frames = 1);
  bool IsOver() override;

 private:
  std::int64_t _frame;
};

class [[nodiscard]] Seconds : public WaitCondition {  // of game time
 public:
  explicit Seconds(float seconds);
  bool IsOver() override;

 private:
  double _end;
};

// For functions that return something for their caller to wait for. Inside a task, write
// `while (!isDone) co_await NextFrame();` instead.
class [[nodiscard]] Until : public WaitCondition {
 public:
  explicit Until(Func<bool> condition) : _condition(std::move(condition)) {}
  bool IsOver() override { return _condition(); }

 private:
  Func<bool> _condition;
};

// A handle on a started task. Whoever awaits it goes on in the frame in which the task ends. If the task was cut off or
// has failed, whatever awaits it is cut off too. To go on even then, await its AnyEnd():
// `co_await show->StartTask(show->Play()).AnyEnd();`
class StartedTask {
 public:
  StartedTask() = default;
  explicit StartedTask(Ref<TaskRun> run) : _run(std::move(run)) {}
  bool IsOver() const;
  Until AnyEnd() const {
    return Until([task = *this] { return task.IsOver(); });
  }
  void Stop();

  bool await_ready() const;
  void await_suspend(WaitingTask outer);
  void await_resume() {}

 private:
  Ref<TaskRun> _run;
};

// A started task, with the tasks it waits for inside.
class TaskRun {
 public:
  enum class State : std::uint8_t { WAITING, DONE, CUT_OFF };
  void Begin(Block* own);  // runs the first step; `own` is the block that holds this run
  ~TaskRun();
  void Step();  // goes on if it no longer has to wait
  void Stop();
  State state() const { return _state; }
  Component* owner() const { return _owner; }
  void Disown() { _owner = nullptr; }

 private:
  friend class Task;
  friend class WaitCondition;
  friend class StartedTask;
  friend struct TaskFrame::Finish;
  friend struct Held<TaskRun>;
  TaskRun(Component* owner, Task task) : _task(std::move(task)), _innermost(_task._frame), _owner(owner) {}
  Ref<TaskRun> Self() { return {this, _block}; }
  void Resume();
  void End(State state);
  void LogFailure() const;
  bool HasHolderGone() const;

  Task _task;
  TaskFrame* _innermost;
  WaitCondition* _wait = nullptr;  // null also while it waits for another started task
  Component* _owner;
  Block* _block = nullptr;
  std::vector<Ref<TaskRun>> _waiters;
  State _state = State::WAITING;
  bool _isStepping = false, _mustStop = false;
};

template <class A>
constexpr bool OutlivesItsCall =
    !std::is_reference_v<A> && !std::is_same_v<A, std::string_view> && !std::is_pointer_v<A>;

template <class SomeTask, class First, class... A>
struct CheckedTask {
  static_assert((OutlivesItsCall<A> && ...), "a task takes its arguments by value, objects as Ptr");
  static_assert(
      OutlivesItsCall<First> || requires(First self) { self.life(); },
      "a task is a member of an object with a life, or a function that takes values; never a lambda");
  using promise_type = SomeTask::promise_type;
};

}  // namespace velden

template <class First, class... A>
struct std::coroutine_traits<velden::Task, First, A...> : velden::CheckedTask<velden::Task, First, A...> {};
template <class T, class First, class... A>
struct std::coroutine_traits<velden::TaskOf<T>, First, A...> : velden::CheckedTask<velden::TaskOf<T>, First, A...> {};
