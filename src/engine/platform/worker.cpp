#include "engine/platform/worker.h"

#include <sys/resource.h>
#include <unistd.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/objects/world.h"
#include "engine/platform/workers_in_step.h"
#include "engine/web/arrivals.h"

namespace velden {

namespace {

class WorkerThreads {
 public:
  ~WorkerThreads() {
    std::deque<Job> never;
    {
      std::lock_guard lock(_mutex);
      _isEnding = true;
      never.swap(_jobs);
    }
    _wake.notify_all();
    for (auto& thread : _threads) thread.join();
  }

  void Add(Action<> work, Action<std::exception_ptr> then) {
    while (static_cast<int>(_threads.size()) < Worker::ThreadCount()) _threads.emplace_back([this] { Work(); });
    ++_awaitedCount;
    auto handOver = [this, then = std::move(then)](std::exception_ptr error) {
      --_awaitedCount;
      then(error);
    };
    {
      std::lock_guard lock(_mutex);
      _jobs.push_back({std::move(work), std::move(handOver), _startedCount++, _world.frame});
      ++_unfinishedCount;
    }
    _wake.notify_one();
  }
  bool IsBusy() const { return _awaitedCount > 0; }
  void WaitForAll() {
    std::unique_lock lock(_mutex);
    _finished.wait(lock, [this] { return !_unfinishedCount; });
  }
  void KeepInStep() {
    if (!std::exchange(_isInStep, true)) _world.atInput.push_back([this] { HandOverInOrder(); });
  }

 private:
  struct Job {
    Action<> work;
    Action<std::exception_ptr> then;
    int number = 0, frame = 0;  // when it was started
    std::exception_ptr error = {};
  };

  void HandOverInOrder() {
    WaitForAll();
    while (std::optional<Job> job = TakeNextDue()) {
      try {
        job->then(job->error);
      } catch (...) {
        LogCaught("callback");
      }
    }
  }
  std::optional<Job> TakeNextDue() {
    std::lock_guard lock(_mutex);
    if (_done.empty() || _done.begin()->second.frame == _world.frame) return {};
    return std::move(_done.extract(_done.begin()).mapped());
  }

  void Work() {
    for (;;) {
      Job job;
      {
        std::unique_lock lock(_mutex);
        _wake.wait(lock, [this] { return _isEnding || !_jobs.empty(); });
        if (_isEnding) return;
        job = std::move(_jobs.front());
        _jobs.pop_front();
      }
      try {
        job.work();
      } catch (...) {
        job.error = std::current_exception();
      }
      // The whole job goes back, so that everything it holds is released on the main thread.
      if (_isInStep) {
        std::lock_guard lock(_mutex);
        _done.emplace(job.number, std::move(job));
      } else {
        _world.Post([job = std::move(job)] { job.then(job.error); });
      }
      AnnounceArrival();
      {
        std::lock_guard lock(_mutex);
        --_unfinishedCount;
      }
      _finished.notify_all();
    }
  }

  World& _world = World::Current();
  std::mutex _mutex;
  std::condition_variable _wake, _finished;
  std::deque<Job> _jobs;
  std::map<int, Job> _done;  // only used while results are kept in step
  int _startedCount = 0, _unfinishedCount = 0;
  int _awaitedCount = 0;  // results that the main thread hasn't received yet
  bool _isEnding = false, _isInStep = false;
  std::vector<std::thread> _threads;
};
constinit Global<WorkerThreads> workerThreads;

}  // namespace

void Worker::Start(Action<> work, Action<std::exception_ptr> then) {
  workerThreads->Add(std::move(work), std::move(then));
}
int Worker::ThreadCount() { return std::max(1, static_cast<int>(std::thread::hardware_concurrency()) / 2); }
void Worker::PreferThisThread() { setpriority(PRIO_PROCESS, static_cast<id_t>(gettid()), -20); }
bool Worker::IsBusy() { return workerThreads->IsBusy(); }
void Worker::WaitForAll() { workerThreads->WaitForAll(); }
void KeepWorkersInStep() { workerThreads->KeepInStep(); }

}  // namespace velden
