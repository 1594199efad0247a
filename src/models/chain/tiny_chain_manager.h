// Runs every chain once a frame, after all animation, with the help of up to two threads.
#pragma once
#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <thread>
#include <vector>

#include "basics/singleton.h"

namespace velden {

class TinyChain;

// The main thread reads the bones, and moves them at the end. In between it solves the chains with two helpers: who is
// free takes the next, so that a frame never waits for a helper that hasn't come to it.
class TinyChainManager : public SingletonSceneComponent<TinyChainManager> {
 public:
  // A quarter of a millisecond. Where there is less to solve, the helpers sleep on: to wake them can take longer.
  static constexpr uint32_t NodesWorthHelp = 1000;

  // These end a frame that has begun: nobody may be at work on the list.
  void Add(TinyChain& chain);
  void Remove(TinyChain& chain);

  void BeginUpdate();
  void EndUpdate();  // does nothing where no frame has begun

  int ProcessorCount() const { return _processorCount; }
  void SetProcessorCount(int count);  // 1: the main thread does it all
  int MaxProcessorCount() const { return _processorCountMax; }
  int TinyChainCount() const { return static_cast<int>(_chains.size()); }
  bool IsParallelUpdate() const { return _parallelUpdate; }

  void Init() override;
  void Destroyed() override;

 private:
  using Lock = std::unique_lock<std::mutex>;
  void HelpToSolve();  // a thread, until the manager ends
  void SolveNext(Lock& lock);

  int _processorCount = 1, _processorCountMax = 1;
  std::vector<TinyChain*> _chains;
  bool _hasBegun = false, _parallelUpdate = false;

  std::mutex _mutex;  // of the threads that wait, and of these
  std::size_t _taken = 0, _unsolved = 0;
  bool _isEnding = false;
  std::condition_variable _hasWork, _isSolved;
  std::vector<std::thread> _threads;
};

class TinyChainBeginUpdater : public Component {
 public:
  void LateUpdate() override;
};
class TinyChainEndUpdater : public Component {
 public:
  void LateUpdate() override;
};

}  // namespace velden
