#include "cloth/unused/collider_converter.h"

#include <utility>

#include "cloth/chain/named_members.h"

namespace cloth {
namespace {

using Entry = ColliderConverter::Entry;

constexpr NamedMember<Entry> EntryMembers[] = {
    {"mAttr", &Entry::flags},
    {"mRefJointNo", &Entry::jointNumber},
    {"mPosition", &Entry::position},
    {"mPairJointNo", &Entry::secondJointNumber},
    {"mExtent", &Entry::extent},
    {"mAngle", &Entry::angles},
    {"mRadius", &Entry::radius},
    {"mShape", &Entry::shape},
    {"mID", &Entry::id},
    {"mGroupId", &Entry::group},
    {"mCopyParam", &Entry::copiedFields},
    {"mAutoUpdate", &Entry::renewsResource},
    {"mSelected", &Entry::isSelected},
};

}  // namespace

ColliderConverter::ColliderConverter() = default;
ColliderConverter::~ColliderConverter() = default;

void ColliderConverter::Begin() {
  _outerObjects.clear();
  _object = Itself;
}

void ColliderConverter::BeginArray(std::string_view /*type*/, std::string_view name, uint32_t /*count*/) {
  Push(Itself);
  if (name == "mpArray") _entries.clear();
}

void ColliderConverter::BeginObject(std::string_view type) {
  Push(Itself);
  if (type != "ColInfo") return;
  _object = static_cast<int>(_entries.size());
  _entries.emplace_back();
}

void ColliderConverter::ReadValue(std::string_view type, std::string_view name, const MemberValue& value) {
  if (_object == Itself) {
    constexpr NamedMember<ColliderConverter> members[] = {{"mDataVersion", &ColliderConverter::_dataVersion}};
    SetMember<ColliderConverter>(*this, members, type, name, value);
  } else if (static_cast<size_t>(_object) < _entries.size()) {
    SetMember<Entry>(_entries[_object], EntryMembers, type, name, value);
  }
}

std::shared_ptr<Resource> ColliderConverter::MakeResource() {
  Build();
  return std::make_shared<ColliderResource>(header, colliders);
}

void ColliderConverter::Push(int object) { _outerObjects.push_back(std::exchange(_object, object)); }

void ColliderConverter::Pop() {
  if (_outerObjects.empty()) return;
  _object = _outerObjects.back();
  _outerObjects.pop_back();
}

void ColliderConverter::Build() {
  header.colliderCount = GetEntryCount();
  colliders.clear();
  for (const Entry& entry : _entries) {
    colliders.push_back({.flags = entry.flags,
                         .jointNumber = static_cast<uint16_t>(entry.jointNumber),
                         .secondJointNumber = static_cast<uint16_t>(entry.secondJointNumber),
                         .shape = static_cast<uint8_t>(entry.shape),
                         .position = entry.position,
                         .id = entry.id,
                         .extent = entry.extent,
                         .radius = entry.radius,
                         .angles = entry.angles * 0.017453292f});
  }
}

void ColliderConverter::Clear() { _entries.clear(); }

void ColliderConverter::AddEntry() {
  _entries.emplace_back().converter = this;
  Build();
  ClearSelection();
}

uint32_t ColliderConverter::GetEntryCount() const { return static_cast<uint32_t>(_entries.size()); }
ColliderConverter::Entry& ColliderConverter::GetEntry(uint32_t index) { return _entries.at(index); }
bool ColliderConverter::IsSelected(uint32_t index) const {
  return index < _entries.size() && _entries[index].isSelected;
}

void ColliderConverter::ClearSelection() {
  for (Entry& entry : _entries) entry.isSelected = false;
}

void ColliderConverter::CopyFields(const Entry& source, bool onlyInGroup) {
  const Entry from = source;  // it is in the list itself
  for (Entry& entry : _entries) {
    if (onlyInGroup && entry.group != from.group) continue;
    entry.copiedFields = 0;
    if (from.copiedFields & Entry::COPIES_FLAGS) entry.flags = from.flags;
    if (from.copiedFields & Entry::COPIES_SHAPE) entry.shape = from.shape;
    if (from.copiedFields & Entry::COPIES_RADIUS) entry.radius = from.radius;
    if (from.copiedFields & Entry::COPIES_EXTENT) entry.extent = from.extent;
    if (from.copiedFields & Entry::COPIES_POSITION) entry.position = from.position;
  }
}

void ColliderConverter::Entry::RenewResource() {
  if (renewsResource && converter) converter->Build();
}

void ColliderConverter::Entry::Copy(bool onlyInGroup) {
  if (converter) converter->CopyFields(*this, onlyInGroup);
  RenewResource();
}

}  // namespace cloth
