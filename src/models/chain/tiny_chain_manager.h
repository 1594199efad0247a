// Runs every chain once a frame, after all animation, with the help of up to two threads.
#pragma once
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "basics/singleton.h"

namespace velden {

class TinyChain;
class TinyChainManager;

// A worker: it sleeps until a frame has something for it.
class TinyChainManager_ThreadInfo {
 public:
  explicit TinyChainManager_ThreadInfo(TinyChainManager& manager);
  ~TinyChainManager_ThreadInfo();  // waits for the thread to end
  void TaskStart() { _StartEvent.Set(); }
  void TaskEndWait() { _WaitEvent.Wait(); }

 private:
  // Not a std::binary_semaphore: that of libstdc++ 12 can sleep through its release, which freezes the game.
  class Event {
   public:
    void Set();
    void Wait();  // and resets it

   private:
    std::mutex _mutex;
    std::condition_variable _changed;
    bool _isSet = false;
  };

  void MainProc();
  TinyChainManager& _manager;
  Event _StartEvent, _WaitEvent;
  bool _Exit = false;  // written before the last start
  std::thread _ThreadHandle;
};

// Bones are read and moved on the main thread only. The workers solve the chains in the order of the list, each as soon
// as it has been read.
class TinyChainManager : public SingletonSceneComponent<TinyChainManager> {
 public:
  using ThreadInfo = TinyChainManager_ThreadInfo;
  static bool IsInstance() { return bool(Instance()); }

  // These end a frame that has begun: nobody may be at work on the list.
  void Add(TinyChain& chain);
  void Remove(TinyChain& chain);

  void BeginUpdate();
  void EndUpdate();  // does nothing where no frame has begun
  void ThreadProc();

  int ProcessorCount() const { return _processorCount; }
  void SetProcessorCount(int count);  // 1: the main thread does it all
  int MaxProcessorCount() const { return _processorCountMax; }
  int TinyChainCount() const { return static_cast<int>(_objList.size()); }
  bool IsParallelUpdate() const { return _parallelUpdate; }

  void Init() override;
  void Destroyed() override;

 private:
  int _processorCount = 1, _processorCountMax = 1;
  std::vector<TinyChain*> _objList;
  int _objListCount = 0;  // of the frame that has begun
  bool _parallelUpdate = false;
  std::atomic<int> _taskIndex = 0;  // the next chain for a worker
  std::vector<std::unique_ptr<ThreadInfo>> _threadInfo;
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
