#include "battle/hud/unscaled_animations.h"

#include "battle/flow/battle_conductor.h"

namespace velden {

void UnscaledAnimations::KeepPaceOf(Ptr<Animator> animator) {
  animator->isUnscaledTime = _pace == PACE::STEADY;
  _animators.push_back(animator);
}

void UnscaledAnimations::SetPace(PACE pace) {
  _pace = pace;
  for (const Ptr<Animator>& animator : _animators)
    if (animator) animator->isUnscaledTime = pace == PACE::STEADY;
}

void UnscaledAnimations::Update() {
  const BattleConductor* conductor = BattleCommon::BattleConductor;
  PACE pace = conductor && conductor->IsPaused() ? PACE::HALTED : PACE::STEADY;
  if (pace != _pace) SetPace(pace);
}

}  // namespace velden
