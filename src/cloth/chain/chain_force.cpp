#include "cloth/chain/chain_bundle.h"

namespace cloth {

// Moves every free node on with its present speed, and with the forces of one sub-step.
void ChainBundle::ApplyForces() {
  if (Has(Chain::NO_FORCES)) return;
  const bool hasOwnTime = _solver.Has(ChainSolver::HAS_OWN_TIME_SCALE);
  const float time = _solver._subStepTime, squaredTime = time * time, ratio = time / _solver._oldSubStepTime;
  const FourVectors gravity = GatherRow([&](int lane) -> const Vector3& { return _chains[lane]->_gravity; }).v *
                              (squaredTime * _solver._gravityScale);
  const FourFloats kept = (1.0f - Each(&Chain::_damping)) * (1.0f - _solver._globalDamping);
  const FourFloats drag = time / _solver._stepTime * (1.0f - kept) * 0.5f;
  const FourFloats spring = Each(&Chain::_spring) * _solver._springScale;
  const FourFloats maxMove = time * Each(&Chain::_maxSpeed);
  const FourVectors wind = InEachLane(_solver._localWind) * (squaredTime * (_solver._windScale * Each(&Chain::_wind)));

  FourVectors rootMove{};
  Nodes at = NodesAt(0);
  for (uint32_t i = 0; i < _nodeCount; ++i, at = at.Next()) {
    const FourFlags free = at.IsFree();
    if (!Any(free)) continue;
    if (i == 1) rootMove = FollowRoot(free);

    FourRows position = at.Position(), old = at.Row(&Node::_oldPosition);
    const FourVectors start = position.v + rootMove;
    const FourVectors moved = start - (old.v + rootMove);
    FourVectors force{};
    if (i > 0 && Has(Chain::HAS_SPRINGS)) force += PullOfSpring(at, start) * spring;
    force += wind * (at.Each(&Node::_wind) * 0.5f);
    if (hasOwnTime) {
      force += (gravity + moved * (1.0f - drag) * ratio) * (1.0f / (1.0f + drag));
    } else {
      force += gravity + moved * ratio * kept;
    }
    if (Has(Chain::LIMITS_SPEED)) {
      const FourFloats squaredMove = force.Dot(force);
      force = force * (squaredMove > maxMove * maxMove ? maxMove / Sqrt(squaredMove) : InEachLane(1));
    }
    old.v = Choose(free, start, old.v);
    position.v = Choose(free, start + force, position.v);
    at.SetRow(&Node::_oldPosition, old);
    at.SetPosition(position);
  }
}

// The way to where the spring pulls: the animated place, or the rest place beside the nodes before it.
FourVectors ChainBundle::PullOfSpring(const Nodes& at, const FourVectors& position) const {
  FourVectors way;
  if (Has(Chain::SPRINGS_TO_POSE)) {
    way = at.Row(&Node::_animatedPosition).v - position;
  } else {
    const auto from = [&](int lane) {
      const int base = at.lane[lane]->_springBase;
      return base == Node::FromRoot ? &_chains[lane]->_rootMatrix : &_firstNodes[lane][base]._matrix;
    };
    const std::array<const Matrix*, LaneCount> frames{from(0), from(1), from(2), from(3)};
    way =
        GatherFrame([&](int lane) -> const Matrix& { return *frames[lane]; }).Rotate(at.Row(&Node::_springPosition).v) +
        GatherRow([&](int lane) -> const Vector4& { return frames[lane]->rows.translation; }).v - position;
  }
  return Choose(at.Has(&Node::_flags, Node::NO_SPRING), FourVectors{}, way);
}

// How far the free nodes follow a root that is held and has moved.
FourVectors ChainBundle::FollowRoot(FourFlags free) const {
  const Nodes root = NodesAt(0);
  const FourFlags held = free & ~root.IsFree();
  const FourRows position = root.Position();
  FourRows old = root.Row(&Node::_oldPosition);
  const FourVectors move = (position.v - old.v) * (1.0f - Each(&Chain::_inertia) * _solver._globalInertia);
  old.v = Choose(held, position.v, old.v);
  root.SetRow(&Node::_oldPosition, old);
  return Choose(held, move, FourVectors{});
}

}  // namespace cloth
