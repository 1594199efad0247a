// Work that spans frames: a task does a few steps, then waits.
#pragma once
#include <coroutine>
#include <exception>
#include <string_view>
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/values/callback.h"

namespace velden {

class Component;
class TaskRun;

// A coroutine that has not begun. `co_await` it inside another task, or start it on a component.
class Task {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  struct Finish {  // goes on with the task outside at once
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept;
    void await_resume() noexcept {}
  };
  struct promise_type {
    promise_type() = default;
    template <class Self, class... A>
      requires requires(Self& self) { self.life(); }
    promise_type(Self& self, A&...) : life(self.life()) {}
    Task get_return_object() { return Task(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Finish final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Ref<Life> life;  // of the object whose member the task is
    TaskRun* run = nullptr;
    Handle outer;
    std::exception_ptr error;
  };

  Task() = default;
  explicit Task(Handle handle) : _handle(handle) {}
  Task(Task&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
  Task& operator=(Task&& other) noexcept { return std::swap(_handle, other._handle), *this; }
  ~Task() {
    if (_handle) _handle.destroy();
  }
  explicit operator bool() const { return bool(_handle); }

  bool await_ready() const { return !_handle; }
  Handle await_suspend(Handle outer);
  void await_resume() {
    if (_handle && _handle.promise().error) std::rethrow_exception(std::exchange(_handle.promise().error, nullptr));
  }

 private:
  friend class TaskRun;
  Handle _handle;
};

// Several tasks that somebody else shall start: Tasks{LoadIcons(), LoadTexts()}.
class Tasks {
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

// Asked once a frame; the task goes on in the first frame in which waiting is over.
class WaitCondition {
 public:
  virtual ~WaitCondition() = default;
  virtual bool IsOver() = 0;
  bool await_ready() { return IsOver(); }
  void await_suspend(Task::Handle task);
  void await_resume() {}
};

class NextFrame : public WaitCondition {
 public:
  explicit NextFrame(int frames = 1);
  bool IsOver() override;

 private:
  std::int64_t _frame;
};

class Seconds : public WaitCondition {  // of game time
 public:
  explicit Seconds(float seconds);
  bool IsOver() override;

 private:
  double _end;
};

class Until : public WaitCondition {
 public:
  explicit Until(Func<bool> condition) : _condition(std::move(condition)) {}
  bool IsOver() override { return _condition(); }

 private:
  Func<bool> _condition;
};

// What a started task leaves in the hand of who started it. Waiting for it goes on in the frame in which it ends; a
// task that was cut off, or that failed, cuts off what waits for it.
class Started {
 public:
  Started() = default;
  explicit Started(Ref<TaskRun> run) : _run(std::move(run)) {}
  bool IsOver() const;
  void Stop();

  bool await_ready() const;
  void await_suspend(Task::Handle outer);
  void await_resume() {}

 private:
  Ref<TaskRun> _run;
};

// A started task, with the tasks it waits for inside.
class TaskRun {
 public:
  enum class State : std::uint8_t { WAITING, DONE, CUT_OFF };
  static Ref<TaskRun> Start(Component* owner, Task task);  // runs its first step
  ~TaskRun();
  void Step();  // goes on if what it waits for is over
  void Stop();
  State state() const { return _state; }
  Component* owner() const { return _owner; }
  void Disown() { _owner = nullptr; }

 private:
  friend class Task;
  friend class WaitCondition;
  friend class Started;
  friend struct Task::Finish;
  friend struct Held<TaskRun>;
  TaskRun(Component* owner, Task task) : _task(std::move(task)), _innermost(_task._handle), _owner(owner) {}
  Ref<TaskRun> Self() { return {this, _block}; }
  void Resume();
  void End(State state);
  void LogFailure() const;
  bool HolderGone() const;

  Task _task;
  Task::Handle _innermost;
  WaitCondition* _wait = nullptr;  // null also while it waits for another started task
  Component* _owner;
  Block* _block = nullptr;
  std::vector<Ref<TaskRun>> _waiters;
  State _state = State::WAITING;
  bool _stepping = false, _stopped = false;
};

template <class A>
constexpr bool OutlivesItsCall =
    !std::is_reference_v<A> && !std::is_same_v<A, std::string_view> && !std::is_pointer_v<A>;

}  // namespace velden

template <class First, class... A>
struct std::coroutine_traits<velden::Task, First, A...> {
  static_assert((velden::OutlivesItsCall<A> && ...), "a task takes its arguments by value, objects as Ptr");
  static_assert(
      velden::OutlivesItsCall<First> || requires(First self) { self.life(); },
      "a task is a member of an object with a life, or a function that takes values; never a lambda");
  using promise_type = velden::Task::promise_type;
};
