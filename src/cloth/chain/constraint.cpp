#include "cloth/chain/constraint.h"

#include <array>
#include <utility>

namespace cloth {
namespace {

constexpr int MaxOnJoint = 32;

Constraint* ListOf(const Joint& joint) { return joint.GetMover() ? joint.GetMover()->GetConstraint() : nullptr; }

}  // namespace

void Constraint::ListHead::MoveJoint(Joint& joint, Skeleton& skeleton) {
  for (Constraint* constraint = &_owner; constraint; constraint = constraint->_next)
    constraint->MoveJoint(joint, skeleton);
}

JointMover* Constraint::ListHead::GetNext() const { return _owner._next ? &_owner._next->_listHead : nullptr; }

JointMover* Constraint::ListHead::GetPrevious() const {
  return _owner._previous ? &_owner._previous->_listHead : nullptr;
}

void Constraint::SetPriority(uint32_t priority) {
  _priority = priority;
  SortByPriority();
}

bool Constraint::SetResource(std::shared_ptr<const Resource> resource) {
  const auto* ofConstraint = dynamic_cast<const ConstraintResource*>(resource.get());
  if (!ofConstraint) return false;
  _priority = ofConstraint->priority;
  _id = ofConstraint->id;
  return true;
}

void Constraint::SetSkeleton(Skeleton* skeleton) {
  if (_skeleton) Detach();
  _skeleton = skeleton;
}

void Constraint::AttachTo(Skeleton* skeleton) {
  SetSkeleton(skeleton);
  Attach();
}

bool Constraint::IsJointNumber(const Skeleton* skeleton, uint32_t jointNumber) {
  return jointNumber <= 0xFF && (!skeleton || skeleton->GetJoint(jointNumber));
}

bool Constraint::AttachToJoint(Skeleton* skeleton, uint32_t jointNumber) {
  DetachFromJoint();
  return skeleton && IsJointNumber(skeleton, jointNumber) && AttachToJoint(skeleton->GetJoint(jointNumber));
}

bool Constraint::AttachToJoint(Joint* joint) {
  DetachFromJoint();
  if (!joint) return false;
  Constraint* last = ListOf(*joint);
  if (!last) {
    _joint = joint;
    _place = 0;
    joint->SetMover(&_listHead);
    return true;
  }
  int place = 0;
  for (;; last = last->_next) {
    last->_place = place++;
    if (!last->_next) break;
  }
  if (place == MaxOnJoint) return false;
  _joint = joint;
  Link(last, place);
  SetPriority(_priority);
  return true;
}

bool Constraint::DetachFromJoint() {
  if (!_joint) return false;
  if (_next) _next->_previous = _previous;
  if (_previous) {
    _previous->_next = _next;
  } else {
    _joint->SetMover(_next ? &_next->_listHead : nullptr);
  }
  _previous = _next = nullptr;
  _joint = nullptr;
  _place = -1;
  return true;
}

void Constraint::SortByPriority() {
  if (!_joint) return;
  std::array<Constraint*, MaxOnJoint> sorted;
  int count = 0;
  Constraint* head = this;
  while (head->_previous) head = head->_previous;
  for (Constraint* constraint = head; constraint; constraint = constraint->_next) sorted[count++] = constraint;
  if (count < 2) return;
  // This may swap constraints of equal priority; keep the order that results.
  for (int i = 0; i < count - 1; ++i) {
    for (int k = i + 1; k < count; ++k) {
      if (sorted[i]->_priority > sorted[k]->_priority) std::swap(sorted[i], sorted[k]);
    }
  }
  for (int i = 0; i < count; ++i) {
    sorted[i]->_next = nullptr;
    sorted[i]->Link(i > 0 ? sorted[i - 1] : nullptr, i);
  }
  _joint->SetMover(&sorted[0]->_listHead);
}

void Constraint::Link(Constraint* previous, int place) {
  _previous = previous;
  if (previous) previous->_next = this;
  _place = place;
}

}  // namespace cloth
