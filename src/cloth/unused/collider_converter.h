#pragma once

#include <vector>

#include "cloth/chain/collider_resource.h"

namespace cloth {

// Builds the colliders of a model from a stream (an array "mpArray" of "ColInfo"), and keeps them as a list that an
// editor can change.
class ColliderConverter : public ColliderResource {
 public:
  static constexpr uint32_t DataVersion = 525848;

  class Entry;

  ColliderConverter();
  ~ColliderConverter() override;

  void Begin() override;
  void End() override { _outerObjects.clear(); }
  void BeginObject(std::string_view type) override;
  void EndObject() override { Pop(); }
  void BeginArray(std::string_view type, std::string_view name, uint32_t count) override;
  void EndArray() override { Pop(); }
  void ReadValue(std::string_view type, std::string_view name, const MemberValue& value) override;
  std::shared_ptr<Resource> MakeResource() override;

  // Rebuilds the resource's colliders from the list.
  virtual void Build();
  void Clear() override;
  void AddEntry();
  uint32_t GetEntryCount() const;
  Entry& GetEntry(uint32_t index);
  bool IsSelected(uint32_t index) const;
  void ClearSelection();
  // Copies the fields that the source has marked to all other entries, or to those of its group.
  void CopyFields(const Entry& source, bool onlyInGroup);

 private:
  // What receives the values: an entry of the list, or this object.
  static constexpr int Itself = -1;
  void Push(int object);
  void Pop();

  uint32_t _dataVersion = DataVersion;
  std::vector<Entry> _entries;
  std::vector<int> _outerObjects;
  int _object = Itself;
};

// One shape as an editor sees it. Changing it renews the resource, unless it came from a stream.
class ColliderConverter::Entry {
 public:
  enum CopiedField : uint32_t {
    COPIES_FLAGS = 1,
    COPIES_SHAPE = 2,
    COPIES_RADIUS = 8,
    COPIES_EXTENT = 16,
    COPIES_POSITION = 32
  };

  uint32_t GetFlags() const { return flags; }
  void SetFlags(uint32_t value) { Change(flags, value); }
  uint32_t GetJointNumber() const { return jointNumber; }
  void SetJointNumber(uint32_t value) { Change(jointNumber, value); }
  uint32_t GetSecondJointNumber() const { return secondJointNumber; }
  void SetSecondJointNumber(uint32_t value) { Change(secondJointNumber, value); }
  uint32_t GetId() const { return id; }
  void SetId(uint32_t value) { Change(id, value); }
  uint32_t GetGroup() const { return group; }
  void SetGroup(uint32_t value) { Change(group, value); }
  const Vector3& GetPosition() const { return position; }
  void SetPosition(const Vector3& value) { Change(position, value); }
  const Vector3& GetExtent() const { return extent; }
  void SetExtent(const Vector3& value) { Change(extent, value); }
  const Vector3& GetAngles() const { return angles; }  // in degrees
  void SetAngles(const Vector3& value) { Change(angles, value); }
  float GetRadius() const { return radius; }
  void SetRadius(float value) { Change(radius, value); }
  uint32_t GetShape() const { return shape; }
  void SetShape(uint32_t value) { Change(shape, value); }

  void RenewResource();
  void CopyToAll() { Copy(/*onlyInGroup=*/false); }
  void CopyToGroup() { Copy(/*onlyInGroup=*/true); }

  uint32_t flags = 0;
  uint32_t jointNumber = 0;
  uint32_t secondJointNumber = 0xFFFFFFFF;
  Vector3 position;
  Vector3 extent;
  Vector3 angles;
  float radius = 20;
  uint32_t shape = 0;
  uint32_t id = 0;
  uint32_t group = 0;
  uint32_t copiedFields = 0;  // the fields that a copy takes from here
  ColliderConverter* converter = nullptr;
  bool renewsResource = true;
  bool isSelected = false;

 private:
  template <class T>
  void Change(T& field, const T& value) {
    field = value;
    RenewResource();
  }
  void Copy(bool onlyInGroup);
};

}  // namespace cloth
