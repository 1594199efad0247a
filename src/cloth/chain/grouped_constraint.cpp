#include "cloth/chain/grouped_constraint.h"

#include <utility>

namespace cloth {
namespace {

class PlainGroup : public GroupedConstraint::GroupOf<GroupedConstraint::Node> {
 public:
  using GroupOf::GroupOf;

 protected:
  void CreateNode(uint32_t index) override { _nodes.emplace(_nodes.begin() + index); }
};

}  // namespace

GroupedConstraint::GroupedConstraint() = default;
GroupedConstraint::~GroupedConstraint() = default;

void GroupedConstraint::SetResourceAtNextUpdate(std::shared_ptr<const Resource> resource) {
  _nextResource = std::move(resource);
  if (!_nextResource) SetResource(nullptr);
}

void GroupedConstraint::Update() {
  _isStepDone = false;
  if (!_nextResource) return;
  const bool bound = SetResource(std::exchange(_nextResource, nullptr));
  if (bound && !_groups.empty() && GetSkeleton()) Attach();
}

void GroupedConstraint::SetPriority(uint32_t priority) {
  Constraint::SetPriority(priority);
  for (auto& group : _groups)
    group->SetPriority(priority + 1);  // on a joint that they share, the nodes run after their owner
}

void GroupedConstraint::Attach() {
  Detach();
  if (!GetSkeleton() || _groups.empty() || !MayAttach()) return;
  for (auto& group : _groups) group->Attach();
  for (auto& group : _groups) {
    if (group->IsReady()) AttachToJoint(GetSkeleton(), group->GetNode(0)->GetJointNumber());
  }
  AllAttached();
}

void GroupedConstraint::Detach() {
  for (auto& group : _groups) group->Detach();
  DetachFromJoint();
}

void GroupedConstraint::AttachTo(Skeleton* skeleton) {
  SetSkeleton(skeleton);
  if (skeleton && !_groups.empty()) {
    Attach();
  } else {
    Detach();
  }
}

std::unique_ptr<GroupedConstraint::Group> GroupedConstraint::CreateGroup(uint32_t /*index*/) {
  return std::make_unique<PlainGroup>(*this);
}

bool GroupedConstraint::InsertGroup(uint32_t index) {
  if (index > GetGroupCount() || GetGroupCount() >= MaxGroups) return false;
  _groups.insert(_groups.begin() + index, CreateGroup(index));
  GroupsChanged();
  return true;
}

bool GroupedConstraint::DeleteGroup(uint32_t index) {
  if (index >= GetGroupCount()) return false;
  _groups[index]->Detach();
  _groups.erase(_groups.begin() + index);
  GroupsChanged();
  return true;
}

int GroupedConstraint::AddGroup() { return InsertGroup(GetGroupCount()) ? static_cast<int>(GetGroupCount()) - 1 : -1; }

void GroupedConstraint::SetGroupCount(uint32_t count) {
  if (count == GetGroupCount()) return;
  Detach();
  if (count < GetGroupCount()) _groups.resize(count);
  while (GetGroupCount() < count) _groups.push_back(CreateGroup(GetGroupCount()));
  GroupsChanged();
}

void GroupedConstraint::ClearGroups() {
  Detach();
  _groups.clear();
}

uint32_t GroupedConstraint::NodeConstraint::GetSourceJointCount() const { return _group->GetSourceJointCount(_index); }
Joint* GroupedConstraint::NodeConstraint::GetSourceJoint(uint32_t index) const {
  return _group->GetSourceJoint(_index, index);
}
void GroupedConstraint::NodeConstraint::MoveJoint(Joint& joint, Skeleton& skeleton) {
  _group->MoveJoint(_index, joint, skeleton);
}

void GroupedConstraint::Group::SetPriority(uint32_t priority) {
  for (auto& constraint : _nodeConstraints) constraint.SetPriority(priority);
}

bool GroupedConstraint::Group::Attach(bool tellsOwner) {
  _isReady = false;
  Skeleton* skeleton = GetSkeleton();
  if (skeleton && GetNodeCount() > 0) {
    for (uint32_t i = 0; i < GetNodeCount(); ++i) {
      if (_nodeConstraints[i].AttachToJoint(skeleton, GetNode(i)->GetJointNumber())) continue;
      Detach();
      return false;
    }
    _isReady = true;
    Attached();
  }
  if (tellsOwner) _owner.AllAttached();
  return _isReady;
}

void GroupedConstraint::Group::Detach(bool tellsOwner) {
  for (auto& constraint : _nodeConstraints) constraint.DetachFromJoint();
  _isReady = false;
  if (tellsOwner) _owner.AllAttached();
}

void GroupedConstraint::Group::SetNodeCount(uint32_t count) {
  if (count == GetNodeCount()) return;
  Detach();
  while (GetNodeCount() > count) DropNode(GetNodeCount() - 1);
  while (GetNodeCount() < count) CreateNode(GetNodeCount());
  MakeNodeConstraints();
}

bool GroupedConstraint::Group::InsertNode(uint32_t index) {
  if (index > GetNodeCount()) return false;
  Detach();
  CreateNode(index);
  MakeNodeConstraints();
  return true;
}

bool GroupedConstraint::Group::DeleteNode(uint32_t index) {
  if (index >= GetNodeCount()) return false;
  Detach();
  DropNode(index);
  MakeNodeConstraints();
  return true;
}

void GroupedConstraint::Group::ClearNodes() { SetNodeCount(0); }

void GroupedConstraint::Group::MakeNodeConstraints() {
  _nodeConstraints = std::vector<NodeConstraint>(GetNodeCount());  // makes new ones, as none ever changes its node
  for (uint32_t i = 0; i < GetNodeCount(); ++i) {
    _nodeConstraints[i]._group = this;
    _nodeConstraints[i]._index = i;
  }
  NodesChanged();
}

}  // namespace cloth
