#pragma once

#include <array>

#include "cloth/chain/chain.h"
#include "cloth/chain/lanes.h"

namespace cloth {

// Up to four chains of one kind, computed side by side, one in each lane. Spare lanes repeat a chain, and get the same
// result again.
class ChainBundle {
 public:
  using Chain = ChainSolver::Chain;
  using Node = ChainSolver::ChainNode;

  explicit ChainBundle(Chain& chain);
  // False when there is no room, or when the chain is of another kind.
  bool Add(Chain& chain);
  bool LimitsAngles() const { return Has(Chain::LIMITS_ANGLES); }

  void ApplyForces();
  void SolveStretch();
  void SolveAngleLimits();
  void SolveModelCollisions();
  void TurnNodes();

 private:
  struct Nodes;

  FourVectors FollowRoot(FourFlags free) const;
  FourVectors PullOfSpring(const Nodes& nodes, const FourVectors& position) const;
  template <bool Reverse>
  void SolveStretch();
  void StretchPair(const Nodes& at, FourRows& parent, FourRows& child) const;
  FourFlags ApplyLimit(const Nodes& at, const FourFrames& frame, FourFlags outside, FourFlags flat, FourRows& parent,
                       FourRows& child) const;
  static void TurnLast(Node& last, const Node& before);

  bool Has(uint32_t flag) const { return _chains[0]->_flags & flag; }

  // The same node of every chain.
  struct Nodes {
    std::array<Node*, LaneCount> lane;

    Nodes Next() const { return {{lane[0] + 1, lane[1] + 1, lane[2] + 1, lane[3] + 1}}; }
    Nodes Previous() const { return {{lane[0] - 1, lane[1] - 1, lane[2] - 1, lane[3] - 1}}; }

    FourFlags Each(uint8_t Node::* field) const {
      return FourFlags{lane[0]->*field, lane[1]->*field, lane[2]->*field, lane[3]->*field};
    }
    FourFlags Is(uint8_t Node::* field, int value) const { return Each(field) == value; }
    FourFlags Has(uint8_t Node::* field, int bit) const { return (Each(field) & bit) != 0; }
    FourFlags IsFree() const { return Is(&Node::_attachment, Node::FREE); }
    FourFloats Each(float Node::* field) const {
      return FourFloats{lane[0]->*field, lane[1]->*field, lane[2]->*field, lane[3]->*field};
    }
    FourRows Row(Vector3 Node::* field) const {
      return GatherRow([&](int i) -> const Vector3& { return lane[i]->*field; });
    }
    void SetRow(Vector3 Node::* field, const FourRows& value) const {
      ScatterRow(value, [&](int i) -> Vector3& { return lane[i]->*field; });
    }
    FourRows Position() const {
      return GatherRow([&](int i) -> const Vector4& { return lane[i]->_matrix.rows.translation; });
    }
    void SetPosition(const FourRows& value) const {
      ScatterRow(value, [&](int i) -> Vector4& { return lane[i]->_matrix.rows.translation; });
    }
  };

  Nodes NodesAt(uint32_t i) const {
    return {{_firstNodes[0] + i, _firstNodes[1] + i, _firstNodes[2] + i, _firstNodes[3] + i}};
  }
  FourFloats Each(float Chain::* field) const {
    return FourFloats{_chains[0]->*field, _chains[1]->*field, _chains[2]->*field, _chains[3]->*field};
  }
  FourFrames RootFrame() const {
    return GatherFrame([&](int i) -> const Matrix& { return _chains[i]->_rootMatrix; });
  }

  // One row from each chain; `pick` returns that of a lane.
  template <class Pick>
  static FourRows GatherRow(Pick pick) {
    return FourRows::Gather({&pick(0).x, &pick(1).x, &pick(2).x, &pick(3).x});
  }
  template <class Pick>
  static void ScatterRow(const FourRows& row, Pick pick) {
    row.Scatter({&pick(0).x, &pick(1).x, &pick(2).x, &pick(3).x});
  }
  template <class Pick>
  static FourFrames GatherFrame(Pick pick) {
    return {GatherRow([&](int i) -> const Vector4& { return pick(i).rows.axisX; }).v,
            GatherRow([&](int i) -> const Vector4& { return pick(i).rows.axisY; }).v,
            GatherRow([&](int i) -> const Vector4& { return pick(i).rows.axisZ; }).v};
  }

  ChainSolver& _solver;
  uint32_t _nodeCount;
  int _chainCount = 1;
  std::array<Chain*, LaneCount> _chains;
  std::array<Node*, LaneCount> _firstNodes;
};

}  // namespace cloth
