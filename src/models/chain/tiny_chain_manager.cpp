#include "models/chain/tiny_chain_manager.h"

#include <algorithm>
#include <utility>

#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "models/chain/tiny_chain.h"

namespace velden {

VELDEN_COMPONENT(TinyChainManager)
VELDEN_COMPONENT(TinyChainBeginUpdater)
VELDEN_COMPONENT(TinyChainEndUpdater)

void TinyChainBeginUpdater::LateUpdate() {
  if (auto manager = TinyChainManager::Instance()) manager->BeginUpdate();
}
void TinyChainEndUpdater::LateUpdate() {
  if (auto manager = TinyChainManager::Instance()) manager->EndUpdate();
}

void TinyChainManager::Init() {
  gameObject().KeepAcrossScenes();
  _chains.reserve(32);
  _processorCount = _processorCountMax = std::clamp(Platform::Current().device.processorCount / 2, 1, 2);
  if (_processorCountMax > 1)
    for (int i = 0; i < _processorCountMax; ++i) _threads.emplace_back([this] { HelpToSolve(); });
  gameObject().GetOrAdd<TinyChainBeginUpdater>();
  gameObject().GetOrAdd<TinyChainEndUpdater>();
}

void TinyChainManager::Destroyed() {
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

void TinyChainManager::Add(TinyChain& chain) {
  EndUpdate();
  if (std::find(_chains.begin(), _chains.end(), &chain) == _chains.end()) _chains.push_back(&chain);
}
void TinyChainManager::Remove(TinyChain& chain) {
  EndUpdate();
  std::erase(_chains, &chain);
}

void TinyChainManager::SetProcessorCount(int count) {
  EndUpdate();
  if (count > 0) _processorCount = std::min(_processorCountMax, count);
}

void TinyChainManager::BeginUpdate() {
  EndUpdate();
  _hasBegun = true;
  uint32_t nodes = 0;
  for (TinyChain* chain : _chains) {
    chain->ReadBones();
    nodes += chain->NodeCount();
  }
  _parallelUpdate = _processorCount > 1 && _chains.size() > 1 && nodes >= NodesWorthHelp;
  if (!_parallelUpdate) return;
  {
    Lock lock(_mutex);
    _unsolved = _chains.size();
  }
  _hasWork.notify_all();
}

void TinyChainManager::EndUpdate() {
  if (!std::exchange(_hasBegun, false)) return;
  if (_parallelUpdate) {
    Lock lock(_mutex);
    while (_taken < _chains.size()) SolveNext(lock);
    _isSolved.wait(lock, [this] { return !_unsolved; });
    _taken = 0;
  } else {
    for (TinyChain* chain : _chains) chain->Solve();
  }
  for (TinyChain* chain : _chains) chain->WriteBones();
}

void TinyChainManager::HelpToSolve() {
  Worker::PreferThisThread();
  for (Lock lock(_mutex);;) {
    _hasWork.wait(lock, [this] { return _isEnding || (_unsolved && _taken < _chains.size()); });
    if (_isEnding) return;
    SolveNext(lock);
  }
}

void TinyChainManager::SolveNext(Lock& lock) {
  TinyChain* chain = _chains[_taken++];
  lock.unlock();
  chain->Solve();
  lock.lock();
  if (--_unsolved == 0) _isSolved.notify_one();
}

}  // namespace velden
