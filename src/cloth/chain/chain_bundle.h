#pragma once

#include <array>

#include "cloth/chain/chain_group.h"
#include "cloth/chain/lanes.h"

namespace Quarn {

// Up to four chains of one kind that are worked side by side, one in each lane. Lanes to spare repeat a chain: it is
// worked out more than once, always alike.
class cChainBundle {
 public:
  using Group = uCnsTinyChain::cChainGroup;
  using Node = uCnsTinyChain::cChainNode;

  explicit cChainBundle(Group& group);
  // False when there is no room, or when the group is of another kind.
  bool add(Group& group);
  bool isAngleLimited() const { return attr(Group::ATTR_ANGLE_LIMIT); }

  void accumulateForce();
  void solveStretch();
  void solveAngleLimit();
  void solveModelCollision();
  void turnNodes();

 private:
  struct Nodes;

  Lane3 followRoot(LaneMask free) const;
  Lane3 pullOfSpring(const Nodes& nodes, const Lane3& position) const;
  template <bool Reverse>
  void solveStretch();
  void stretchPair(const Nodes& at, LaneRow& parent, LaneRow& child) const;
  LaneMask applyLimit(const Nodes& at, const LaneFrame& frame, LaneMask outside, LaneMask flat, LaneRow& parent,
                      LaneRow& child) const;
  static void turnLast(Node& last, const Node& before);

  bool attr(uint32_t bit) const { return mGroups[0]->mAttr & bit; }

  // The same node of every chain.
  struct Nodes {
    std::array<Node*, LaneNum> lane;

    Nodes next() const { return {{lane[0] + 1, lane[1] + 1, lane[2] + 1, lane[3] + 1}}; }
    Nodes previous() const { return {{lane[0] - 1, lane[1] - 1, lane[2] - 1, lane[3] - 1}}; }

    LaneMask each(uint8_t Node::* field) const {
      return LaneMask{lane[0]->*field, lane[1]->*field, lane[2]->*field, lane[3]->*field};
    }
    LaneMask is(uint8_t Node::* field, int value) const { return each(field) == value; }
    LaneMask has(uint8_t Node::* field, int bit) const { return (each(field) & bit) != 0; }
    LaneMask isFree() const { return is(&Node::mAttach, Node::ATTACH_NONE); }
    Lane each(float Node::* field) const {
      return Lane{lane[0]->*field, lane[1]->*field, lane[2]->*field, lane[3]->*field};
    }
    LaneRow row(QnVector3 Node::* field) const {
      return rowOf([&](int i) -> const QnVector3& { return lane[i]->*field; });
    }
    void setRow(QnVector3 Node::* field, const LaneRow& value) const {
      setRowOf(value, [&](int i) -> QnVector3& { return lane[i]->*field; });
    }
    LaneRow position() const {
      return rowOf([&](int i) -> const QnVector4& { return lane[i]->mMat.m.m3; });
    }
    void setPosition(const LaneRow& value) const {
      setRowOf(value, [&](int i) -> QnVector4& { return lane[i]->mMat.m.m3; });
    }
  };

  Nodes nodes(uint32_t i) const { return {{mNodes[0] + i, mNodes[1] + i, mNodes[2] + i, mNodes[3] + i}}; }
  Lane each(float Group::* field) const {
    return Lane{mGroups[0]->*field, mGroups[1]->*field, mGroups[2]->*field, mGroups[3]->*field};
  }
  LaneFrame rootFrame() const {
    return frameOf([&](int i) -> const QnMatrixEx& { return mGroups[i]->mRootMat; });
  }

  // A row of every chain, from `pick` of a lane.
  template <class Pick>
  static LaneRow rowOf(Pick pick) {
    return LaneRow::gather({&pick(0).x, &pick(1).x, &pick(2).x, &pick(3).x});
  }
  template <class Pick>
  static void setRowOf(const LaneRow& row, Pick pick) {
    row.scatter({&pick(0).x, &pick(1).x, &pick(2).x, &pick(3).x});
  }
  template <class Pick>
  static LaneFrame frameOf(Pick pick) {
    return {rowOf([&](int i) -> const QnVector4& { return pick(i).m.m0; }).v,
            rowOf([&](int i) -> const QnVector4& { return pick(i).m.m1; }).v,
            rowOf([&](int i) -> const QnVector4& { return pick(i).m.m2; }).v};
  }

  uCnsTinyChain& mChain;
  uint32_t mNodeNum;
  int mGroupNum = 1;
  std::array<Group*, LaneNum> mGroups;
  std::array<Node*, LaneNum> mNodes;
};

}  // namespace Quarn
