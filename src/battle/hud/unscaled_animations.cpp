#include "battle/hud/unscaled_animations.h"

#include "battle/flow/battle_conductor.h"

namespace velden {

void SteadyPaceComponent::KeepPaceOf(Ptr<Animator> animator) {
  animator->isUnscaledTime = _pace == PACE::STEADY;
  _animators.push_back(animator);
}

void SteadyPaceComponent::SetPace(PACE pace) {
  _pace = pace;
  for (const Ptr<Animator>& animator : _animators)
    if (animator) animator->isUnscaledTime = pace == PACE::STEADY;
}

void SteadyPaceComponent::Update() {
  const BattleConductor* conductor = BattleCommon::BattleConductor;
  PACE pace = conductor && conductor->IsPaused() ? PACE::HALTED : PACE::STEADY;
  if (pace != _pace) SetPace(pace);
}

}  // namespace velden
