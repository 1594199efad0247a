#include "battle/flow/battle_task.h"

namespace velden {

void BattleTaskRun::Begin(BattleTask task) {
  _task = std::move(task);
  _innermost = _task._frame;
  Resume();
}

void BattleTaskRun::Step() {
  if (_innermost && !Idle::IsAnyBusy(_awaitedLanes)) Resume();
}

void BattleTaskRun::Resume() {
  try {
    _innermost.resume();
  } catch (...) {
    _innermost = nullptr;  // it can't go on
    throw;
  }
}

void* BattleTaskRun::Allocate(std::size_t size) {
  std::size_t rounded = (size + 2 * HeaderSize - 1) / HeaderSize * HeaderSize;
  if (_used + rounded > StackSize) throw std::bad_alloc();
  std::byte* at = _stack.get() + _used;
  *reinterpret_cast<BattleTaskRun**>(at) = this;
  _used += rounded;
  return at + HeaderSize;
}

void BattleTaskRun::Free(void* frame) {
  std::byte* at = static_cast<std::byte*>(frame) - HeaderSize;
  BattleTaskRun& run = **reinterpret_cast<BattleTaskRun**>(at);
  run._used = static_cast<std::size_t>(at - run._stack.get());
}

bool Idle::IsViewBusy(std::uint32_t lanes) {
  for (unsigned lane = 0; lanes >> lane; ++lane)
    if (lanes >> lane & 1 && BattleCommon::View->IsBusy(static_cast<Lane>(lane))) return true;
  return false;
}

}  // namespace velden
