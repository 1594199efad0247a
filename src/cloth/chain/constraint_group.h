#pragma once

#include <vector>

#include "cloth/chain/constraint.h"

namespace Quarn {

// A constraint made of groups of nodes, one node for each joint that it moves. Every node hangs a small constraint of
// its own on its joint, so that the model works the nodes in its own order, parents first.
class uCnsGroup : public uConstraint {
 public:
  static constexpr uint32_t NODE_MAX = 255;
  static constexpr uint32_t GROUP_MAX = 255;

  class cNode {
   public:
    uint32_t getJointNo() const { return mJointNo; }
    void setJointNo(uint32_t jntNo) { mJointNo = jntNo; }

   protected:
    uint32_t mJointNo = 0;
  };
  class cGroup;
  class cCnsChild;
  template <class Node>
  class cGroupOf;

  uCnsGroup();
  ~uCnsGroup() override;

  // Binds a resource at the next move; none at once.
  void setResourceNextMove(std::shared_ptr<const cResource> pRes);
  void move() override;
  void setPri(uint32_t pri) override;
  void update() override;
  void remove() override;
  bool setResource(std::shared_ptr<const cResource> /*pRes*/) override { return false; }
  void attachTo(uModel* pModel) override;

  // Called when the joints are attached again, before and after; false before leaves them detached.
  virtual bool mayAttach() { return true; }
  virtual void reset() {}
  virtual std::unique_ptr<cGroup> createGroup(uint32_t idx);
  virtual void resetGroupRef() {}
  virtual bool insertGroup(uint32_t idx);
  virtual bool deleteGroup(uint32_t idx);
  int addGroup();  // the new group's index, -1 when there is no room
  void setGroupNum(uint32_t num);
  void clearGroup();
  uint32_t getGroupNum() const { return static_cast<uint32_t>(mppGroups.size()); }
  cGroup* getGroup(uint32_t idx) const { return idx < mppGroups.size() ? mppGroups[idx].get() : nullptr; }

 protected:
  bool mIsStepDone = false;

 private:
  std::vector<std::unique_ptr<cGroup>> mppGroups;
  std::shared_ptr<const cResource> mpTmpResource;
};

// The constraint of one node: hands the work on to its group.
class uCnsGroup::cCnsChild : public uConstraint {
 public:
  uint32_t getDependentJointNum() const override;
  uModel::Joint* getDependentJoint(uint32_t Idx) const override;
  void adjust(uModel::Joint& pjnt, uModel& pmod) override;
  bool setResource(std::shared_ptr<const cResource> /*pRes*/) override { return false; }

 private:
  friend class cGroup;
  cGroup* mpGroup = nullptr;
  uint32_t mIndex = 0;
};

// A row of nodes. Whoever derives a kind of node keeps them in a cGroupOf.
class uCnsGroup::cGroup {
 public:
  explicit cGroup(uCnsGroup& pCnsGroup) : mpCnsGroup(pCnsGroup) {}
  virtual ~cGroup() = default;

  virtual void setPri(uint32_t pri);
  // Attaches a child to every node's joint. One joint missing detaches them all.
  virtual bool update(bool resetFlg);
  virtual void remove(bool resetFlg);
  // The work of one frame on the joint of node idx.
  virtual void adjust(uint32_t /*idx*/, uModel::Joint& /*pJnt*/, uModel& /*pMod*/) {}
  virtual uint32_t getDependentJointNum(uint32_t /*cnsIdx*/) const { return mpCnsGroup.getDependentJointNum(); }
  virtual uModel::Joint* getDependentJoint(uint32_t /*cnsIdx*/, uint32_t dependIdx) const {
    return mpCnsGroup.getDependentJoint(dependIdx);
  }
  virtual void init() {}  // every joint is attached
  virtual void reset() {}
  virtual cNode* getNode(uint32_t idx) = 0;
  virtual uint32_t getNodeNum() const = 0;
  virtual void resetNodeRef() {}  // the table of nodes has changed

  void updateForProperty(uint32_t updateDepend) { update(updateDepend != 0); }
  void setNodeNum(uint32_t num);
  bool insertNode(uint32_t idx);
  bool deleteNode(uint32_t idx);
  void clearNode();
  uModel* getModel() const { return mpCnsGroup.getModel(); }
  bool isReady() const { return mIsReady; }

 protected:
  // A new node at this place of the table, and one less.
  virtual void createNode(uint32_t idx) = 0;
  virtual void dropNode(uint32_t idx) = 0;

 private:
  // Formerly resizeCnsChildlen.
  void resizeCnsChildren();

  uCnsGroup& mpCnsGroup;
  std::vector<cCnsChild> mpCnsChildren;  // one for each node
  bool mIsReady = false;
};

// A group whose nodes lie side by side in memory. The group that derives from it knows how to create one.
template <class Node>
class uCnsGroup::cGroupOf : public cGroup {
 public:
  using cGroup::cGroup;
  Node* getNode(uint32_t idx) override { return idx < mppNodes.size() ? &mppNodes[idx] : nullptr; }
  uint32_t getNodeNum() const override { return static_cast<uint32_t>(mppNodes.size()); }

 protected:
  void dropNode(uint32_t idx) override { mppNodes.erase(mppNodes.begin() + idx); }

  std::vector<Node> mppNodes;
};

}  // namespace Quarn
