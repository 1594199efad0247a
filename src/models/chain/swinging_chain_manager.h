// Runs every chain once a frame, after all animation, with the help of up to two threads.
#pragma once
#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <thread>
#include <vector>

#include "basics/singleton.h"

namespace velden {

class SwingingChain;

// The main thread reads the bones, and moves them at the end. In between, it and two helpers solve the chains: whoever
// is free takes the next one, so no frame waits for a helper that hasn't woken yet.
class SwingingChainManager : public SingletonSceneComponent<SwingingChainManager> {
 public:
  // Solving this many takes a quarter of a millisecond. With fewer, the helpers sleep on: waking them can take longer.
  static constexpr uint32_t NodesWorthHelp = 1000;

  // Both first end an update that is under way, since helpers may be at work on the list.
  void Add(SwingingChain& chain);
  void Remove(SwingingChain& chain);

  void BeginUpdate();
  void EndUpdate();  // does nothing if no update has begun

  int ProcessorCount() const { return _processorCount; }
  void SetProcessorCount(int count);  // 1: the main thread does it all
  int MaxProcessorCount() const { return _maxProcessorCount; }
  int ChainCount() const { return static_cast<int>(_chains.size()); }
  bool SolvesInParallel() const { return _solvesInParallel; }

  void Init() override;
  void Destroyed() override;

 private:
  using Lock = std::unique_lock<std::mutex>;
  void HelpToSolve();  // runs in a thread until the manager ends
  void SolveNext(Lock& lock);

  int _processorCount = 1, _maxProcessorCount = 1;
  std::vector<SwingingChain*> _chains;
  bool _hasBegun = false, _solvesInParallel = false;

  std::mutex _mutex;  // guards the members below
  std::size_t _takenCount = 0, _unsolvedCount = 0;
  bool _isEnding = false;
  std::condition_variable _hasWork, _isSolved;
  std::vector<std::thread> _threads;
};

class SwingingChainBeginUpdater : public Component {
 public:
  void LateUpdate() override;
};
class SwingingChainEndUpdater : public Component {
 public:
  void LateUpdate() override;
};

}  // namespace velden
