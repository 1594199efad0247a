// The conductor's tasks: coroutines that continue once the screen has shown what they wait for.
//
//   BattleTask BattleAttack::EndAttackScene() {
//     co_await Idle(Lane::TIMELINE);
//     co_await PlaySceneEndEffects();
//     ...
//
// An action calls about forty of them. Their frames lie on the conductor's own stack, where each costs 5 ns. Even so,
// don't start a task that has nothing to do: that would make an action a fifth slower.
#pragma once
#include <coroutine>
#include <cstddef>
#include <memory>
#include <new>
#include <utility>

#include "combat/core/cue.h"

namespace velden {

class BattleTaskRun;

// Runs only within the `co_await` that it is written in.
class [[nodiscard]] BattleTask {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  BattleTask() = default;
  BattleTask(BattleTask&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
  BattleTask& operator=(BattleTask&& other) noexcept {
    std::swap(_frame, other._frame);
    return *this;
  }
  ~BattleTask() {
    if (_frame) _frame.destroy();
  }

  bool await_ready() const { return !_frame; }
  Frame await_suspend(Frame outer);
  void await_resume() {}

 private:
  friend BattleTaskRun;
  explicit BattleTask(Frame frame) : _frame(frame) {}
  Frame _frame;
};

// Runs one task and the tasks that it awaits. Begin and Step pass on their exceptions.
class BattleTaskRun {
 public:
  void Begin(BattleTask task);  // runs it until it first waits; call Drop before
  void Step();                  // continues, unless the screen is still busy
  void Drop() {
    _innermost = nullptr;
    _task = {};
  }

 private:
  friend BattleTask;
  friend BattleTask::promise_type;
  friend class Idle;
  static constexpr std::size_t StackSize = 1 << 16, HeaderSize = alignof(std::max_align_t);
  void Resume();
  void* Allocate(std::size_t size);
  static void Free(void* frame);  // must be the newest one

  std::unique_ptr<std::byte[]> _stack{new std::byte[StackSize]};
  std::size_t _used = 0;
  BattleTask::Frame _innermost;
  std::uint32_t _awaitedLanes = 0;  // one bit each
  BattleTask _task;
};

struct BattleTask::promise_type {
  struct Finish {  // continues the task that awaits this one
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Frame ended) noexcept {
      Frame outer = ended.promise().outer;
      ended.promise().run._innermost = outer;
      return outer ? std::coroutine_handle<>(outer) : std::noop_coroutine();
    }
    void await_resume() noexcept {}
  };

  template <class Part, class... A>
  explicit promise_type(Part& part, A&...) : run(part.tasks) {}
  template <class Part, class... A>
  static void* operator new(std::size_t size, Part& part, A&...) {
    return part.tasks.Allocate(size);
  }
  static void operator delete(void* frame) { BattleTaskRun::Free(frame); }

  BattleTask get_return_object() { return BattleTask(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  Finish final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { throw; }

  BattleTaskRun& run;
  Frame outer;
};

inline BattleTask::Frame BattleTask::await_suspend(Frame outer) {
  _frame.promise().outer = outer;
  _frame.promise().run._innermost = _frame;
  return _frame;
}

// Waits until none of the lanes is busy.
class Idle {
 public:
  template <class... Lanes>
  explicit Idle(Lanes... lanes) : _lanes((0u | ... | (1u << static_cast<unsigned>(lanes)))) {}
  bool await_ready() const { return !IsAnyBusy(_lanes); }
  void await_suspend(BattleTask::Frame task) const { task.promise().run._awaitedLanes = _lanes; }
  void await_resume() const {}

  static bool IsAnyBusy(std::uint32_t lanes) { return BattleCommon::View && IsViewBusy(lanes); }

 private:
  static bool IsViewBusy(std::uint32_t lanes);
  std::uint32_t _lanes;
};

// Like Idle, but waits for the next step at least: what was just requested may not be busy until then.
struct Ended : Idle {
  using Idle::Idle;
  bool await_ready() const { return !BattleCommon::View; }
};

struct NextStep : Idle {
  bool await_ready() const { return false; }
};

// Waits until the message has been read and the other lanes are idle, then closes the window.
struct MessageRead : Idle {
  template <class... Lanes>
  explicit MessageRead(Lanes... lanes) : Idle(Lane::MESSAGE, lanes...) {}
  void await_resume() const { ShowCue(cue::Moment{cue::Moment::MESSAGE_END}); }
};

// Asks for a shot or a timeline, and waits until it has begun.
template <class Shot>
Idle BeginShowing(const Shot& shot, Lane lane = Lane::CAMERA) {
  ShowCue(shot);
  return Idle(lane);
}

}  // namespace velden
