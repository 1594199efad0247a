#include <algorithm>

#include "cloth/chain/chain.h"

namespace cloth {
namespace {

// How the ends of a capsule share a push: the one far from the contact moves less, and neither moves for a contact
// within the radius of both.
struct EndShares {
  float first = 0, second = 0;

  EndShares(const Vector3& end0, const Vector3& end1, float squaredRadius, const Vector3& contactPoint) {
    const float w0 = std::clamp((contactPoint - end1).SquaredLength() - squaredRadius, 0.0f, 1.0f);
    const float w1 = std::clamp((contactPoint - end0).SquaredLength() - squaredRadius, 0.0f, 1.0f);
    if (w0 + w1 == 0) return;
    first = w0 / (w0 + w1);
    second = w1 / (w0 + w1);
  }
};

}  // namespace

void ChainSolver::Chain::SolveSelfCollisions() {
  const uint32_t count = GetNodeCount();
  for (uint32_t i = 0; i + 2 < count; ++i) {  // a node never meets its neighbor
    if (_nodes[i]._radius <= 0) continue;
    if (_nodes[i]._shape == SHAPE_SPHERE) PushSpheresApart(_nodes[i], *this, i + 2);
    if (_nodes[i]._shape == SHAPE_CAPSULE && i + 3 < count) PushCapsulesApart(i, *this, i + 2);
  }
}

void ChainSolver::Chain::SolveChainCollisions(Chain& other) {
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    if (_nodes[i]._radius <= 0) continue;
    if (_nodes[i]._shape == SHAPE_SPHERE) PushSpheresApart(_nodes[i], other, 0);
    if (_nodes[i]._shape == SHAPE_CAPSULE && i + 1 < GetNodeCount()) PushCapsulesApart(i, other, 0);
  }
}

float ChainSolver::ChainNode::ShareWith(const ChainNode& other) const {
  const float sum = _mass + other._mass;
  return sum == 0 ? 0.5f : other._mass / sum;
}

void ChainSolver::Chain::PushSpheresApart(ChainNode& node, Chain& other, uint32_t startIndex) {
  const Sphere sphere(node.GetPosition(), node._radius);
  for (uint32_t k = startIndex; k < other.GetNodeCount(); ++k) {
    ChainNode& met = other._nodes[k];
    Contact contact;
    if (met._radius <= 0) continue;
    if (!Collision::FindContact(sphere, Sphere(met.GetPosition(), met._radius), &contact, nullptr)) continue;
    node.AddHit(HIT_SELF);
    met.AddHit(HIT_SELF);
    const float way = node.ShareWith(met) * contact.distance;
    Push(node, contact.normal * way);
    Push(met, -contact.normal * (contact.distance - way));
  }
}

void ChainSolver::Chain::PushCapsulesApart(uint32_t index, Chain& other, uint32_t startIndex) {
  ChainNode &node = _nodes[index], &next = _nodes[index + 1];
  const Capsule capsule(node.GetPosition(), next.GetPosition(), node._radius);
  for (uint32_t k = startIndex; k + 1 < other.GetNodeCount(); ++k) {
    ChainNode &met = other._nodes[k], &metNext = other._nodes[k + 1];
    const float radius = met._radius;
    Contact contact;
    if (met._radius <= 0) continue;
    if (!Collision::FindContact(capsule, Capsule(met.GetPosition(), metNext.GetPosition(), radius), &contact, nullptr))
      continue;
    node.AddHit(HIT_SELF);
    met.AddHit(HIT_SELF);
    const float way = node.ShareWith(met) * contact.distance;
    PushEnds(node, next, node._radius * node._radius, contact.normal * way, contact.point);
    PushEnds(met, metNext, radius * radius, -contact.normal * (contact.distance - way), contact.point);
  }
}

void ChainSolver::Chain::PushSphereOut(uint32_t index, const Sphere& sphere, const PlacedCollider& collider) {
  Contact contact;
  if (!collider.FindContact(sphere, contact)) return;
  _nodes[index].AddHit(HIT_OBJECT);
  PushWithFriction(_nodes[index], contact.normal * contact.distance);
}

void ChainSolver::Chain::PushCapsuleOut(uint32_t index, const Capsule& capsule, const PlacedCollider& collider) {
  Contact contact;
  if (!collider.FindContact(capsule, contact)) return;
  _nodes[index].AddHit(HIT_OBJECT);
  PushEndsWithFriction(_nodes[index], _nodes[index + 1], capsule.radius * capsule.radius,
                       contact.normal * contact.distance, contact.point);
}

void ChainSolver::Chain::SolveGroundCollisions() {
  if (!_solver.Has(HAS_GROUND)) return;
  const float ground = _solver._groundLevel;
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    ChainNode& node = _nodes[i];
    if (node._radius == 0) continue;
    const float lowest = node.GetPosition().y - node._radius;
    if (node._groundShape == SHAPE_SPHERE && lowest < ground) {
      node.AddHit(HIT_GROUND);
      PushWithFriction(node, {0, ground - lowest, 0});
    }
    if (node._groundShape == SHAPE_CAPSULE && i + 1 < GetNodeCount()) {
      for (ChainNode* end : {&node, &_nodes[i + 1]}) {
        if (end->GetPosition().y - node._radius >= ground) continue;
        node.AddHit(HIT_GROUND);
        end->_matrix.rows.translation.y = ground;
      }
    }
  }
}

void ChainSolver::Chain::Push(ChainNode& node, const Vector3& way) {
  if (node.IsFree()) node.Move(way);
}

void ChainSolver::Chain::PushWithFriction(ChainNode& node, const Vector3& way) {
  if (!node.IsFree()) return;
  node.Move(way);
  SolveFriction(node.GetPosition(), node._oldPosition, way);
}

void ChainSolver::Chain::PushEnds(ChainNode& node0, ChainNode& node1, float squaredRadius, const Vector3& way,
                                  const Vector3& contactPoint) {
  const EndShares shares(node0.GetPosition(), node1.GetPosition(), squaredRadius, contactPoint);
  Push(node0, way * shares.first);
  Push(node1, way * shares.second);
}

void ChainSolver::Chain::PushEndsWithFriction(ChainNode& node0, ChainNode& node1, float squaredRadius,
                                              const Vector3& way, const Vector3& contactPoint) {
  const EndShares shares(node0.GetPosition(), node1.GetPosition(), squaredRadius, contactPoint);
  PushWithFriction(node0, way * shares.first);
  PushWithFriction(node1, way * shares.second);
}

// Takes speed along the contact plane away, by letting the old position follow.
void ChainSolver::Chain::SolveFriction(const Vector3& position, Vector3& oldPosition, const Vector3& push) const {
  constexpr float Little = 0.001f;
  if (_friction == 0) return;
  const Vector3 motion = position - oldPosition;
  if (motion.SquaredLength() <= Little || push.SquaredLength() <= Little) return;
  const float length = motion.Length();
  const Vector3 direction = motion * (1 / length), normal = push * (1 / push.Length());
  const float along = std::abs(direction.Dot(normal));
  if (1 - along <= Little) return;
  const Vector3 back = direction.Cross(normal).Cross(normal).NormalizedOrUp();
  oldPosition -= back * (length * (1 - along) * _friction);
}

}  // namespace cloth
