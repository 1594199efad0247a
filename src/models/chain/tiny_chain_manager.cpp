#include "models/chain/tiny_chain_manager.h"

#include <algorithm>

#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "models/chain/tiny_chain.h"

namespace velden {

VELDEN_COMPONENT(TinyChainManager)
VELDEN_COMPONENT(TinyChainBeginUpdater)
VELDEN_COMPONENT(TinyChainEndUpdater)

void TinyChainBeginUpdater::LateUpdate() {
  if (TinyChainManager::IsInstance()) TinyChainManager::Instance()->BeginUpdate();
}
void TinyChainEndUpdater::LateUpdate() {
  if (TinyChainManager::IsInstance()) TinyChainManager::Instance()->EndUpdate();
}

void TinyChainManager::Init() {
  gameObject().KeepAcrossScenes();
  _objList.reserve(32);
  _processorCount = _processorCountMax = std::clamp(Platform::Current().device.processorCount / 2, 1, 2);
  if (_processorCountMax > 1)
    for (int i = 0; i < _processorCountMax; ++i) _threadInfo.push_back(std::make_unique<ThreadInfo>(*this));
  gameObject().GetOrAdd<TinyChainBeginUpdater>();
  gameObject().GetOrAdd<TinyChainEndUpdater>();
}

void TinyChainManager::Destroyed() {
  EndUpdate();
  _threadInfo.clear();
  _objList.clear();
  SingletonSceneComponent::Destroyed();
}

void TinyChainManager::Add(TinyChain& chain) {
  EndUpdate();
  if (std::find(_objList.begin(), _objList.end(), &chain) == _objList.end()) _objList.push_back(&chain);
}
void TinyChainManager::Remove(TinyChain& chain) {
  EndUpdate();
  std::erase(_objList, &chain);
}

void TinyChainManager::SetProcessorCount(int count) {
  EndUpdate();
  if (count > 0) _processorCount = std::min(_processorCountMax, count);
}

void TinyChainManager::BeginUpdate() {
  EndUpdate();
  _taskIndex = 0;
  _objListCount = TinyChainCount();
  _parallelUpdate = _processorCount > 1 && _objListCount > 1;
  if (!_parallelUpdate) {
    for (TinyChain* chain : _objList) chain->DefaultUpdateGatherParam();
    return;
  }
  for (int i = 0; i < _processorCount; ++i) _threadInfo[i]->TaskStart();
  for (TinyChain* chain : _objList) chain->ParallelUpdateGatherParam();
}

void TinyChainManager::ThreadProc() {
  for (int next; (next = _taskIndex++) < _objListCount;) _objList[next]->ParallelUpdate();
}

void TinyChainManager::EndUpdate() {
  if (!_objListCount) return;
  if (_parallelUpdate)
    for (int i = 0; i < _processorCount; ++i) _threadInfo[i]->TaskEndWait();
  else
    for (TinyChain* chain : _objList) chain->DefaultUpdate();
  _objListCount = 0;
  for (TinyChain* chain : _objList) chain->ParallelUpdateUpdateParam();
}

void TinyChainManager_ThreadInfo::Event::Set() {
  {
    std::lock_guard lock(_mutex);
    _isSet = true;
  }
  _changed.notify_one();
}

void TinyChainManager_ThreadInfo::Event::Wait() {
  std::unique_lock lock(_mutex);
  _changed.wait(lock, [this] { return _isSet; });
  _isSet = false;
}

TinyChainManager_ThreadInfo::TinyChainManager_ThreadInfo(TinyChainManager& manager)
    : _manager(manager), _ThreadHandle([this] { MainProc(); }) {}

TinyChainManager_ThreadInfo::~TinyChainManager_ThreadInfo() {
  _Exit = true;
  TaskStart();
  _ThreadHandle.join();
}

void TinyChainManager_ThreadInfo::MainProc() {
  Worker::PreferThisThread();
  for (;;) {
    _StartEvent.Wait();
    if (_Exit) return;
    _manager.ThreadProc();
    _WaitEvent.Set();
  }
}

}  // namespace velden
