// Background work, on a few threads that end with the world.
#pragma once
#include <exception>
#include <optional>

#include "engine/objects/task.h"
#include "engine/values/callback.h"

namespace velden {

template <class T>
class WorkResult;

// The work may touch only what it was given. Its result arrives on the main thread, in the input stage of a later
// frame; an exception is thrown again there. Work that hasn't begun when the world ends is never done.
//
//   Worker::Run([bytes] { return DigestText(bytes); }, Guard(this, [this](std::string digest) { Check(digest); }));
//   std::string digest = co_await Worker::Run([bytes] { return DigestText(bytes); });
struct Worker {
  template <class Work, class Then>
  static void Run(Work work, Then then);
  template <class Work>
  static auto Run(Work work) -> WorkResult<std::invoke_result_t<Work&>>;

  static int ThreadCount();        // half the cores
  static void PreferThisThread();  // asks the system to give it priority, which may be refused
  static bool IsBusy();            // a result is still to come
  static void WaitForAll();        // for tests, which count frames: waits until all work is done

 private:
  static void Start(Action<> work, Action<std::exception_ptr> then);
};

template <class T>
class [[nodiscard]] WorkResult : public WaitCondition {
 public:
  bool IsOver() override { return _outcome && (_outcome->value || _outcome->error); }
  T await_resume() {
    if (_outcome->error) std::rethrow_exception(_outcome->error);
    return std::move(*_outcome->value);
  }

 private:
  friend struct Worker;
  struct Outcome {
    std::optional<T> value;
    std::exception_ptr error;
  };
  Ref<Outcome> _outcome;
};

template <class Work, class Then>
void Worker::Run(Work work, Then then) {
  auto value = New<std::optional<std::invoke_result_t<Work&>>>();
  Start([value, work = std::move(work)]() mutable { value->emplace(work()); },
        [value, then = std::move(then)](std::exception_ptr error) mutable {
          if (error) std::rethrow_exception(error);
          then(std::move(**value));
        });
}

template <class Work>
auto Worker::Run(Work work) -> WorkResult<std::invoke_result_t<Work&>> {
  WorkResult<std::invoke_result_t<Work&>> result;
  auto value = New<std::optional<std::invoke_result_t<Work&>>>();
  auto outcome = result._outcome = New<typename decltype(result)::Outcome>();
  Start([value, work = std::move(work)]() mutable { value->emplace(work()); },
        [value, outcome](std::exception_ptr error) {
          outcome->value = std::move(*value);
          outcome->error = error;
        });
  return result;
}

}  // namespace velden
