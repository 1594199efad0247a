#include "models/chain/swinging_chain_manager.h"

#include <algorithm>
#include <utility>

#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "models/chain/swinging_chain.h"

namespace velden {

VELDEN_COMPONENT(SwingingChainManager)
VELDEN_COMPONENT(SwingingChainBeginUpdater)
VELDEN_COMPONENT(SwingingChainEndUpdater)

void SwingingChainBeginUpdater::LateUpdate() {
  if (auto manager = SwingingChainManager::Instance()) manager->BeginUpdate();
}
void SwingingChainEndUpdater::LateUpdate() {
  if (auto manager = SwingingChainManager::Instance()) manager->EndUpdate();
}

void SwingingChainManager::Init() {
  gameObject().KeepAcrossScenes();
  _chains.reserve(32);
  _processorCount = _maxProcessorCount = std::clamp(Platform::Current().device.processorCount / 2, 1, 2);
  if (_maxProcessorCount > 1)
    for (int i = 0; i < _maxProcessorCount; ++i) _threads.emplace_back([this] { HelpToSolve(); });
  gameObject().GetOrAdd<SwingingChainBeginUpdater>();
  gameObject().GetOrAdd<SwingingChainEndUpdater>();
}

void SwingingChainManager::Destroyed() {
  EndUpdate();
  {
    Lock lock(_mutex);
    _isEnding = true;
  }
  _hasWork.notify_all();
  for (std::thread& thread : _threads) thread.join();
  _threads.clear();
  _chains.clear();
  SingletonSceneComponent::Destroyed();
}

void SwingingChainManager::Add(SwingingChain& chain) {
  EndUpdate();
  if (std::find(_chains.begin(), _chains.end(), &chain) == _chains.end()) _chains.push_back(&chain);
}
void SwingingChainManager::Remove(SwingingChain& chain) {
  EndUpdate();
  std::erase(_chains, &chain);
}

void SwingingChainManager::SetProcessorCount(int count) {
  EndUpdate();
  if (count > 0) _processorCount = std::min(_maxProcessorCount, count);
}

void SwingingChainManager::BeginUpdate() {
  EndUpdate();
  _hasBegun = true;
  uint32_t nodes = 0;
  for (SwingingChain* chain : _chains) {
    chain->ReadBones();
    nodes += chain->NodeCount();
  }
  _solvesInParallel = _processorCount > 1 && _chains.size() > 1 && nodes >= NodesWorthHelp;
  if (!_solvesInParallel) return;
  {
    Lock lock(_mutex);
    _unsolvedCount = _chains.size();
  }
  _hasWork.notify_all();
}

void SwingingChainManager::EndUpdate() {
  if (!std::exchange(_hasBegun, false)) return;
  if (_solvesInParallel) {
    Lock lock(_mutex);
    while (_takenCount < _chains.size()) SolveNext(lock);
    _isSolved.wait(lock, [this] { return !_unsolvedCount; });
    _takenCount = 0;
  } else {
    for (SwingingChain* chain : _chains) chain->Solve();
  }
  for (SwingingChain* chain : _chains) chain->WriteBones();
}

void SwingingChainManager::HelpToSolve() {
  Worker::PreferThisThread();
  for (Lock lock(_mutex);;) {
    _hasWork.wait(lock, [this] { return _isEnding || (_unsolvedCount && _takenCount < _chains.size()); });
    if (_isEnding) return;
    SolveNext(lock);
  }
}

void SwingingChainManager::SolveNext(Lock& lock) {
  SwingingChain* chain = _chains[_takenCount++];
  lock.unlock();
  chain->Solve();
  lock.lock();
  if (--_unsolvedCount == 0) _isSolved.notify_one();
}

}  // namespace velden
