#include "cloth/chain/chain_bundle.h"

namespace cloth {

// Pushes the nodes out of the model's colliders. Every collider is checked against the node's place before the first
// push.
void ChainBundle::SolveModelCollisions() {
  const auto collides = [&](int lane) { return _chains[lane]->Has(Chain::COLLIDES_WITH_MODEL) ? -1 : 0; };
  const FourFlags collide{collides(0), collides(1), collides(2), collides(3)};
  const FourFlags smooth = Each(&Chain::_friction) == 0;
  Nodes at = NodesAt(0);
  for (uint32_t i = 0; i < _nodeCount; ++i, at = at.Next()) {
    const FourFlags isSphere = at.Is(&Node::_shape, ChainSolver::SHAPE_SPHERE);
    FourFlags isCapsule = at.Is(&Node::_shape, ChainSolver::SHAPE_CAPSULE);
    if (i + 1 == _nodeCount) isCapsule = FourFlags{};
    const FourFloats radius = at.Each(&Node::_radius);
    const FourFlags takesPart = collide & (isSphere | isCapsule) & (radius != 0);
    if (!Any(takesPart)) continue;

    const FourVectors start = at.Position().v;
    FourVectors end = start, middle = start;
    FourFloats reach = radius;
    if (Any(isCapsule)) {  // for a first look, a capsule counts as a sphere around both its ends
      end = at.Next().Position().v;
      const FourVectors half = (end - start) * 0.5f;
      middle = Choose(isCapsule, start + half, start);
      reach = isCapsule ? half.Length() + radius : radius;
    }
    for (const PlacedCollider& collider : _solver._colliders) {
      constexpr float Margin = 0.01f;
      const FourVectors way = collider.WayTo(middle);
      const FourFloats wide = collider.radius + reach + Margin;
      const FourFlags near = takesPart & (way.Dot(way) <= wide * wide);
      if (!Any(near)) continue;

      // Most contacts are those of a sphere and something round, well off its axis, so these are computed side by side.
      const FourFloats length = way.Length();
      const FourFlags simple =
          near & isSphere & smooth & (length > 0.04f) & (collider.isRound ? ~FourFlags{} : FourFlags{});
      const FourFloats distance = length - (collider.radius + radius);
      const FourFlags touches = simple & (distance <= 0);
      if (Any(touches)) {
        FourRows position = at.Position();
        position.v -= Choose(touches & at.IsFree(), way * (distance / length), FourVectors{});
        at.SetPosition(position);
      }
      for (int lane = 0; lane < _chainCount; ++lane) {
        if (touches[lane]) at.lane[lane]->AddHit(ChainSolver::HIT_OBJECT);
        if (!near[lane] || simple[lane]) continue;
        const auto pick = [&](const FourVectors& v) { return Vector3(v.x[lane], v.y[lane], v.z[lane]); };
        if (isSphere[lane]) {
          _chains[lane]->PushSphereOut(i, Sphere(pick(start), radius[lane]), collider);
        } else {
          _chains[lane]->PushCapsuleOut(i, Capsule(pick(start), pick(end), radius[lane]), collider);
        }
      }
    }
  }
}

}  // namespace cloth
