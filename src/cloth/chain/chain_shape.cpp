#include "cloth/chain/chain_bundle.h"

namespace cloth {
namespace {

// How two neighbors share a correction, each by the other's mass.
struct Shares {
  FourFloats first, second;

  Shares(FourFloats firstMass, FourFloats secondMass) {
    const FourFloats sum = firstMass + secondMass;
    first = sum == 0 ? InEachLane(0.5f) : secondMass / sum;
    second = sum == 0 ? InEachLane(0.5f) : firstMass / sum;
  }
};

}  // namespace

// Pulls the nodes of every pair of neighbors towards their distance at rest, one pair after the other.
void ChainBundle::SolveStretch() {
  if (Has(Chain::STRETCHES_FROM_TIP)) {
    SolveStretch<true>();
  } else {
    SolveStretch<false>();
  }
}

// Two pairs in a row share a node, which stays in the registers between them.
template <bool Reverse>
void ChainBundle::SolveStretch() {
  if (_nodeCount < 2) return;
  Nodes at = NodesAt(Reverse ? _nodeCount - 1 : 0);
  FourRows shared = at.Position();
  for (uint32_t k = 1; k < _nodeCount; ++k) {
    const Nodes beyond = Reverse ? at.Previous() : at.Next();
    FourRows next = beyond.Position();
    if (Reverse) {
      StretchPair(beyond, next, shared);
    } else {
      StretchPair(at, shared, next);
    }
    at.SetPosition(shared);
    shared = next;
    at = beyond;
  }
  at.SetPosition(shared);
}

[[gnu::always_inline]] inline void ChainBundle::StretchPair(const Nodes& at, FourRows& parent, FourRows& child) const {
  const FourFlags parentFree = at.IsFree(), childFree = at.Next().IsFree();
  const FourFloats length = at.Each(&Node::_length);
  const FourVectors way = parent.v - child.v;
  // About (length - distance) / (2 * distance), without a square root. Two joints in one place need no correction.
  const FourFloats sum = length * length + way.Dot(way);
  FourFloats excess = sum > 0 ? length * length / sum - 0.5f : FourFloats{};
  if (Has(Chain::MAY_SHRINK)) excess = excess < 0 ? excess : FourFloats{};
  const FourVectors move = way * excess * at.Each(&Node::_stiffness);

  const FourFlags bothFree = parentFree & childFree;
  const Shares shares(at.Each(&Node::_mass), at.Next().Each(&Node::_mass));
  FourFloats parentShare = bothFree ? 2.0f * shares.first : InEachLane(2);
  FourFloats childShare = bothFree ? 2.0f * shares.second : InEachLane(2);
  if (Has(Chain::ONLY_OUTER_NODE_YIELDS)) {
    parentShare = bothFree ? FourFloats{} : parentShare;
    childShare = InEachLane(2);
  } else if (Has(Chain::INELASTIC)) {
    const bool reverse = Has(Chain::STRETCHES_FROM_TIP);
    if (!reverse) {  // the parent changes only its speed
      const FourVectors back = Choose(bothFree, move * parentShare, FourVectors{});
      for (const Nodes& end : {at, at.Next()}) {
        FourRows old = end.Row(&Node::_oldPosition);
        old.v -= back;
        end.SetRow(&Node::_oldPosition, old);
      }
    }
    parentShare = bothFree ? FourFloats{} : parentShare;
    childShare = bothFree ? InEachLane(reverse ? 0 : 2) : childShare;
  }
  parent.v += Choose(parentFree, move * parentShare, FourVectors{});
  child.v -= Choose(childFree, move * childShare, FourVectors{});
}

// Keeps every node inside the cone of the one before it, from the root on. Each cone turns with the nodes before it.
void ChainBundle::SolveAngleLimits() {
  if (_nodeCount < 2) return;
  FourFrames frame = RootFrame().Normalized();  // without scale; it stays so, as it only turns
  Nodes at = NodesAt(0);
  FourRows parent = at.Position();
  for (uint32_t i = 0; i + 1 < _nodeCount; ++i, at = at.Next()) {
    FourRows child = at.Next().Position();
    const FourVectors way = child.v - parent.v;
    const FourVectors middle =
        frame.Rotate(GatherRow([&](int lane) -> Vector4& { return at.lane[lane]->_coneFrame.rows.axisX; }).v);
    const FourFlags flat = at.Is(&Node::_limitMode, Node::FLAT_CONE);
    const FourFlags inside = way.Dot(middle) > at.Each(&Node::_coneCosine) * way.Length();
    const FourFlags outside = ~(inside | at.Is(&Node::_limitMode, Node::NO_LIMIT));
    FourFlags still{};  // without a length there is no direction, so the frame stays
    if (Any(outside | flat)) still = ApplyLimit(at, frame, outside, flat, parent, child);
    if (i + 2 < _nodeCount) {
      const FourVectors rest = frame.Rotate(at.Row(&Node::_restDirection).v);
      const FourQuaternions turn = FourQuaternions::ShortestTurn(rest, (child.v - parent.v).NormalizedOrUp());
      const FourFrames turned = frame * turn.ToFrame();
      frame = Any(still) ? Choose(still, frame, turned) : turned;
    }
    parent = child;
  }
}

// Moves two neighbors so that the way between them lies on the border of its cone, or in its plane. Returns the lanes
// in which they are in one place.
FourFlags ChainBundle::ApplyLimit(const Nodes& at, const FourFrames& frame, FourFlags outside, FourFlags flat,
                                  FourRows& parent, FourRows& child) const {
  const Nodes beyond = at.Next();
  const FourFrames axis = GatherFrame([&](int lane) -> const Matrix& { return at.lane[lane]->_coneFrame; });
  const FourFrames cone = axis * frame;  // its x axis is the middle
  const FourVectors way = child.v - parent.v;
  const FourVectors local{way.Dot(cone.x), way.Dot(cone.y), flat ? FourFloats{} : way.Dot(cone.z)};
  const FourFloats length = local.Length();
  const FourFlags still = (outside | flat) & (length <= Math::SmallestFloat);
  const FourFlags applies = (outside | flat) & ~still;

  const FourVectors unit = local * (1.0f / length);
  const FourFloats across = Sqrt(unit.y * unit.y + unit.z * unit.z);
  const FourFloats cosine = at.Each(&Node::_coneCosine), sine = at.Each(&Node::_coneSine);
  outside = (outside & ~flat) | (flat & (unit.x < cosine));
  const FourFlags back = across < 1e-30f;  // folded straight back, any side of the cone is as near as the others
  const FourFloats side = sine / (across + Math::SmallestFloat);
  const FourVectors border{cosine, back ? sine : unit.y * side, back ? FourFloats{} : unit.z * side};
  const FourVectors target =
      Choose(outside, border * (Has(Chain::INELASTIC) ? at.Each(&Node::_length) : length), local);
  const FourVectors move = Choose(applies, cone.Rotate(target) - way, FourVectors{});

  const FourFlags parentFree = at.IsFree(), childFree = beyond.IsFree();
  FourFloats parentShare{}, childShare = childFree ? InEachLane(1) : FourFloats{};
  if (!Has(Chain::ONLY_OUTER_NODE_YIELDS)) {
    const Shares shares(at.Each(&Node::_mass), beyond.Each(&Node::_mass));
    parentShare = parentFree ? (childFree ? shares.first : InEachLane(1)) : FourFloats{};
    childShare = parentFree & childFree ? shares.second : childShare;
  }
  const FourVectors parentMove = move * parentShare, childMove = move * childShare;
  const FourFloats kept = 1.0f - Each(&Chain::_rebound) * _solver._reboundScale;
  FourRows parentOld = at.Row(&Node::_oldPosition), childOld = beyond.Row(&Node::_oldPosition);
  parent.v -= parentMove;
  child.v += childMove;
  parentOld.v -= parentMove * kept;
  childOld.v += childMove * kept;
  at.SetPosition(parent);
  beyond.SetPosition(child);
  at.SetRow(&Node::_oldPosition, parentOld);
  beyond.SetRow(&Node::_oldPosition, childOld);
  for (int lane = 0; lane < LaneCount; ++lane) {
    if (applies[lane]) at.lane[lane]->AddHit(ChainSolver::HIT_ANGLE);
  }
  return still;
}

// Turns every node so that its rest direction points at the next one.
void ChainBundle::TurnNodes() {
  if (_nodeCount < 2) return;
  const bool uneven = _solver.IsScaledUnevenly() && _solver.Has(ChainSolver::SUPPORTS_UNEVEN_SCALE);
  const Vector3 scale = uneven ? _solver.GetSkeleton()->GetScale() + Vector3::Epsilon : Vector3::One;
  FourFrames frame = uneven ? RootFrame().Normalized() : RootFrame();
  const FourFloats even = 1.0f / frame.x.Length();  // the frame only turns on its way, so its scale stays
  Nodes at = NodesAt(0);
  FourRows parent = at.Position();
  for (uint32_t i = 1; i < _nodeCount; ++i, at = at.Next()) {
    const FourRows child = at.Next().Position();
    FourVectors way = child.v - parent.v;
    if (uneven) way = {way.x / scale.x, way.y / scale.y, way.z / scale.z};
    const FourFloats length = way.Length();
    const FourVectors from = frame.Rotate(at.Row(&Node::_restDirection).v * even);
    FourQuaternions turn = FourQuaternions::ShortestTurn(from, way * (1.0f / length));
    const FourFlags still = ~(length > Math::SmallestFloat);
    if (Any(still)) turn = {Choose(still, FourVectors{}, turn.v), still ? InEachLane(1) : turn.w};
    frame = frame * turn.ToFrame();

    const auto setAxis = [&](FourVectors axis, Vector4 MatrixRows::* row) {
      if (uneven) axis = {axis.x * scale.x, axis.y * scale.y, axis.z * scale.z};
      ScatterRow({axis, FourFloats{}}, [&](int lane) -> Vector4& { return at.lane[lane]->_matrix.rows.*row; });
    };
    setAxis(frame.x, &MatrixRows::axisX);
    setAxis(frame.y, &MatrixRows::axisY);
    setAxis(frame.z, &MatrixRows::axisZ);
    parent = child;
  }
  for (int lane = 0; lane < _chainCount; ++lane) TurnLast(at.lane[lane][0], at.lane[lane][-1]);
}

// The last node has no next one to point at, so it turns like the one before.
void ChainBundle::TurnLast(Node& last, const Node& before) {
  if (last._rotationMode != Node::TURNS_TO_NEXT) return;
  last._matrix.rows.axisX = {before._matrix.AxisX(), last._matrix.rows.axisX.w};
  last._matrix.rows.axisY = {before._matrix.AxisY(), last._matrix.rows.axisY.w};
  last._matrix.rows.axisZ = {before._matrix.AxisZ(), last._matrix.rows.axisZ.w};
}

}  // namespace cloth
