#include "basics/wait_objects.h"

#include "engine/motion/animator.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/world.h"

namespace velden {

WaitForSecondsRealTime::WaitForSecondsRealTime(float time) : _end(World::Current().unscaledTime + time) {}
bool WaitForSecondsRealTime::IsOver() { return World::Current().unscaledTime >= _end; }

WaitAnimationEnd::WaitAnimationEnd(Ptr<Animator> animator, std::int32_t layerNo) {
  std::int32_t stateHash = animator->CurrentState(layerNo).fullPathHash;
  Init(std::move(animator), layerNo, stateHash);
}

void WaitAnimationEnd::Init(Ptr<Animator> animator, std::int32_t layerNo, std::int32_t stateHash) {
  _animator = std::move(animator);
  _layerNo = layerNo;
  _awaitedStateHash = stateHash;
}

bool WaitAnimationEnd::IsOver() {
  if (!_animator) return true;
  AnimatorState state = _animator->CurrentState(_layerNo);
  return state.fullPathHash != _awaitedStateHash || state.normalizedTime >= 1;
}

bool WaitTimelineEnd::IsOver() { return !_player || !_player->IsPlaying(); }

}  // namespace velden
