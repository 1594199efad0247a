#include <algorithm>

#include "cloth/chain/chain.h"
#include "cloth/chain/chain_bundle.h"
#include "cloth/chain/chain_solver.h"

namespace cloth {

void ChainSolver::Update() {
  if (Has(SWITCHED_OFF)) return;
  GroupedConstraint::Update();
  if (_colliderSkeleton && !_colliderSkeleton->IsEnabled()) _colliderSkeleton = nullptr;
  if (_carrier && !_carrier->IsEnabled()) _carrier = nullptr;
  if (_restart == SHOWS_ANIMATION) {
    SetActive(true);
    _restart = NO_RESTART;
  } else if (_restart == RESTART_REQUESTED) {
    SetActive(false);
    _restart = SHOWS_ANIMATION;
  }
}

void ChainSolver::LateUpdate() {
  if (!GetSkeleton() || !Has(STEPS_IN_LATE_UPDATE)) return;
  _isInLateUpdate = true;
  GetSkeleton()->MoveJoints();
  _isInLateUpdate = false;
}

void ChainSolver::Step(Skeleton& skeleton) {
  _isStepDone = true;
  if (Has(HAS_OWN_TIME_SCALE) && _timeScale <= 0.001f) return;
  // In a world at double speed the chains swing at half their speed, and in slow motion faster.
  const float squaredTimeScale = _frameTimeScale * _frameTimeScale;
  _timeToStep += Math::Min(squaredTimeScale != 0 ? _frameSeconds / squaredTimeScale : _frameSeconds, LongestFrame);
  float threshold = Has(STEPS_EVERY_FRAME) ? ShortestFrame : _stepTime;
  if (_subStepsAtOnce != 0) {
    _timeToStep = _stepTime;
    threshold = 0;
  }
  const bool isDue = _timeToStep > threshold;
  if (!isDue && Has(STAYS_BETWEEN_SUB_STEPS)) return;
  if (!isDue) return ForEachChain(&Chain::MeasureRootShift);

  if (_hasJumped) CarryOver(_oldWorldMatrix, skeleton.GetWorldMatrix());
  _hasJumped = false;
  ForEachChain(&Chain::PrepareNodes);
  if (_carrier) _carrierMatrix = _carrier->GetWorldMatrix();
  GatherBundles();
  PlaceColliders();
  for (_subStepsDone = 0; _timeToStep > threshold;) {
    ++_subStepsDone;
    _subStepTime = std::min(_timeToStep, _stepTime);
    if (Has(HAS_OWN_TIME_SCALE)) _subStepTime *= _timeScale;
    if (!(_subStepTime > 0)) {  // without a step time, this would never end
      _timeToStep = 0;
      break;
    }
    SolveSubStep();
    _oldSubStepTime = _subStepTime;
    if (_subStepsAtOnce != 0) {
      if (--_subStepsAtOnce == 0) _timeToStep = 0;
    } else {
      threshold = _stepTime;
      _timeToStep = std::max(_timeToStep - _subStepTime, 0.0f);
    }
  }
  for (ChainBundle& bundle : _bundles) bundle.TurnNodes();
  _oldCarrierMatrix = _carrierMatrix;
  _oldWorldMatrix = skeleton.GetWorldMatrix();
}

// Chains of a kind are computed side by side. Only SolveChainCollisions lets them touch, so their order doesn't matter.
void ChainSolver::GatherBundles() {
  _bundles.clear();
  for (uint32_t g = 0; g < GetGroupCount(); ++g) {
    Chain& chain = *GetChain(g);
    if (!chain.IsReady()) continue;
    const auto joins = [&](ChainBundle& bundle) { return bundle.Add(chain); };
    if (std::none_of(_bundles.begin(), _bundles.end(), joins)) _bundles.emplace_back(chain);
  }
}

void ChainSolver::SolveSubStep() {
  if (Has(RIDES_MOVEMENT) && _subStepsDone == 1) ForEachChain(&Chain::FollowCarrier);
  for (ChainBundle& bundle : _bundles) bundle.ApplyForces();
  if (Has(PASSES_IN_TURNS)) return SolveSubStepInTurns();

  for (ChainBundle& bundle : _bundles) {
    for (int n = Has(NO_STRETCH_PASS) ? 0 : _stretchPasses; n > 0; --n) bundle.SolveStretch();
    for (int n = bundle.LimitsAngles() ? _anglePasses : 0; n > 0; --n) bundle.SolveAngleLimits();
  }
  if (Has(NO_COLLISIONS)) return;
  SolveCollisions(_selfCollisionPasses, Chain::COLLIDES_WITH_ITSELF, &Chain::SolveSelfCollisions);
  for (ChainBundle& bundle : _bundles) {
    for (int n = 0; n < _modelCollisionPasses; ++n) bundle.SolveModelCollisions();
  }
  SolveCollisions(_groundCollisionPasses, Chain::COLLIDES_WITH_GROUND, &Chain::SolveGroundCollisions);
  for (int n = 0; n < _chainCollisionPasses; ++n) SolveChainCollisions();
}

void ChainSolver::SolveSubStepInTurns() {
  PlanTurns();
  float stretchTurn = 0, angleTurn = 0, selfTurn = 0, modelTurn = 0, groundTurn = 0, chainTurn = 0;
  for (uint32_t n = 0; n < _mostPasses; ++n) {
    if (TakeTurn(stretchTurn, _stretchInterval)) {
      for (ChainBundle& bundle : _bundles) bundle.SolveStretch();
    }
    if (TakeTurn(angleTurn, _angleInterval)) {
      for (ChainBundle& bundle : _bundles) {
        if (bundle.LimitsAngles()) bundle.SolveAngleLimits();
      }
    }
    if (Has(NO_COLLISIONS)) continue;
    if (TakeTurn(selfTurn, _selfInterval)) {
      SolveCollisions(1, Chain::COLLIDES_WITH_ITSELF, &Chain::SolveSelfCollisions);
    }
    if (_colliderResource && TakeTurn(modelTurn, _modelInterval)) {
      for (ChainBundle& bundle : _bundles) bundle.SolveModelCollisions();
    }
    if (TakeTurn(groundTurn, _groundInterval)) {
      SolveCollisions(1, Chain::COLLIDES_WITH_GROUND, &Chain::SolveGroundCollisions);
    }
    if (TakeTurn(chainTurn, _chainInterval)) SolveChainCollisions();
  }
}

void ChainSolver::SolveCollisions(int count, uint32_t flag, void (Chain::*pass)()) {
  for (uint32_t g = 0; g < GetGroupCount(); ++g) {
    Chain& chain = *GetChain(g);
    for (int n = chain.IsReady() && chain.Has(flag) ? count : 0; n > 0; --n) (chain.*pass)();
  }
}

void ChainSolver::ForEachChain(void (Chain::*pass)()) {
  for (uint32_t g = 0; g < GetGroupCount(); ++g) (GetChain(g)->*pass)();
}

void ChainSolver::SolveChainCollisions() {
  const auto collides = [](const Chain& chain) { return chain.IsReady() && chain.Has(Chain::COLLIDES_WITH_CHAINS); };
  for (uint32_t a = 0; a < GetGroupCount(); ++a) {
    if (!collides(*GetChain(a))) continue;
    for (uint32_t b = a + 1; b < GetGroupCount(); ++b) {
      if (collides(*GetChain(b))) GetChain(a)->SolveChainCollisions(*GetChain(b));
    }
  }
}

void ChainSolver::PlanTurns() {
  _mostPasses = std::max({_stretchPasses, _anglePasses, _modelCollisionPasses, _selfCollisionPasses,
                          _groundCollisionPasses, _chainCollisionPasses});
  _stretchInterval = TurnInterval(_stretchPasses);
  _angleInterval = TurnInterval(_anglePasses);
  _modelInterval = TurnInterval(_modelCollisionPasses);
  _selfInterval = TurnInterval(_selfCollisionPasses);
  _groundInterval = TurnInterval(_groundCollisionPasses);
  _chainInterval = TurnInterval(_chainCollisionPasses);
}

float ChainSolver::TurnInterval(uint8_t runs) const {
  return runs == 0 ? 0 : 1.0f / (static_cast<float>(runs) / static_cast<float>(_mostPasses));
}

bool ChainSolver::TakeTurn(float& waited, float interval) {
  if (interval == 0) return false;
  waited += 1;
  if (interval > waited) return false;
  waited -= interval;
  return true;
}

void ChainSolver::CarryOver(const Matrix& before, const Matrix& after) {
  const Matrix way = before.RigidInverse() * after;
  for (uint32_t g = 0; g < GetGroupCount(); ++g) GetChain(g)->CarryOver(before, way, after);
}

}  // namespace cloth
