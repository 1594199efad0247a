#pragma once

#include <vector>

#include "cloth/chain/constraint.h"

namespace cloth {

// A constraint made of groups of nodes, one node for each joint that it moves. Every node hangs a small constraint of
// its own on its joint, so that the skeleton runs the nodes in its own order, parents first.
class GroupedConstraint : public Constraint {
 public:
  static constexpr uint32_t MaxNodes = 255;
  static constexpr uint32_t MaxGroups = 255;

  class Node {
   public:
    uint32_t GetJointNumber() const { return _jointNumber; }
    void SetJointNumber(uint32_t jointNumber) { _jointNumber = jointNumber; }

   protected:
    uint32_t _jointNumber = 0;
  };
  class Group;
  class NodeConstraint;
  template <class NodeType>
  class GroupOf;

  GroupedConstraint();
  ~GroupedConstraint() override;

  // Null takes effect at once, a resource at the next update.
  void SetResourceAtNextUpdate(std::shared_ptr<const Resource> resource);
  void Update() override;
  void SetPriority(uint32_t priority) override;
  void Attach() override;
  void Detach() override;
  bool SetResource(std::shared_ptr<const Resource> /*resource*/) override { return false; }
  void AttachTo(Skeleton* skeleton) override;

  // Called before the joints are attached; false leaves them detached.
  virtual bool MayAttach() { return true; }
  virtual void AllAttached() {}  // the joints of every group are attached
  virtual std::unique_ptr<Group> CreateGroup(uint32_t index);
  virtual void GroupsChanged() {}  // groups were added or removed
  virtual bool InsertGroup(uint32_t index);
  virtual bool DeleteGroup(uint32_t index);
  int AddGroup();  // returns the new group's index, or -1 if there is no room
  void SetGroupCount(uint32_t count);
  void ClearGroups();
  uint32_t GetGroupCount() const { return static_cast<uint32_t>(_groups.size()); }
  Group* GetGroup(uint32_t index) const { return index < _groups.size() ? _groups[index].get() : nullptr; }

 protected:
  bool _isStepDone = false;

 private:
  std::vector<std::unique_ptr<Group>> _groups;
  std::shared_ptr<const Resource> _nextResource;
};

// What a node hangs on its joint. It hands the work on to its group.
class GroupedConstraint::NodeConstraint : public Constraint {
 public:
  uint32_t GetSourceJointCount() const override;
  Joint* GetSourceJoint(uint32_t index) const override;
  void MoveJoint(Joint& joint, Skeleton& skeleton) override;
  bool SetResource(std::shared_ptr<const Resource> /*resource*/) override { return false; }

 private:
  friend class Group;
  Group* _group = nullptr;
  uint32_t _index = 0;
};

// A row of nodes. A class with its own kind of node keeps them in a GroupOf.
class GroupedConstraint::Group {
 public:
  explicit Group(GroupedConstraint& owner) : _owner(owner) {}
  virtual ~Group() = default;

  virtual void SetPriority(uint32_t priority);
  // Attaches every node to its joint. If one joint is missing, it detaches them all; otherwise `tellsOwner` calls the
  // owner's AllAttached.
  virtual bool Attach(bool tellsOwner = false);
  virtual void Detach(bool tellsOwner = false);
  // The work of one frame on the joint of this node.
  virtual void MoveJoint(uint32_t /*index*/, Joint& /*joint*/, Skeleton& /*skeleton*/) {}
  virtual uint32_t GetSourceJointCount(uint32_t /*node*/) const { return _owner.GetSourceJointCount(); }
  virtual Joint* GetSourceJoint(uint32_t /*node*/, uint32_t index) const { return _owner.GetSourceJoint(index); }
  virtual void Attached() {}     // the joints of this group are attached
  virtual void AllAttached() {}  // those of every group are
  virtual Node* GetNode(uint32_t index) = 0;
  virtual uint32_t GetNodeCount() const = 0;
  virtual void NodesChanged() {}  // nodes were added or removed

  void AttachAgain(uint32_t tellsOwner) { Attach(tellsOwner != 0); }
  void SetNodeCount(uint32_t count);
  bool InsertNode(uint32_t index);
  bool DeleteNode(uint32_t index);
  void ClearNodes();
  Skeleton* GetSkeleton() const { return _owner.GetSkeleton(); }
  bool IsReady() const { return _isReady; }

 protected:
  // Creates a new node at this place, or removes the one there.
  virtual void CreateNode(uint32_t index) = 0;
  virtual void DropNode(uint32_t index) = 0;

 private:
  void MakeNodeConstraints();

  GroupedConstraint& _owner;
  std::vector<NodeConstraint> _nodeConstraints;  // one for each node
  bool _isReady = false;
};

// A group whose nodes lie side by side in memory. The group that derives from it knows how to create one.
template <class NodeType>
class GroupedConstraint::GroupOf : public Group {
 public:
  using Group::Group;
  NodeType* GetNode(uint32_t index) override { return index < _nodes.size() ? &_nodes[index] : nullptr; }
  uint32_t GetNodeCount() const override { return static_cast<uint32_t>(_nodes.size()); }

 protected:
  void DropNode(uint32_t index) override { _nodes.erase(_nodes.begin() + index); }

  std::vector<NodeType> _nodes;
};

}  // namespace cloth
