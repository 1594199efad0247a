// Where on a model an effect is placed, and how it follows.
#pragma once
#include "engine/objects/setting_reader.h"

namespace velden {

struct RiderOffset {
  String ResourceId;  // "pl_004_001"
  Vector3 Offset;
  RiderOffset CreateCopy() const { return *this; }
};

// Offsets for single riders, beside the setting's own.
struct RiderOffsets {
  std::vector<RiderOffset> offsets;

  const RiderOffset* FindOffset(const String& resourceId) const;  // null: none
  bool Contains(const String& resourceId) const { return FindOffset(resourceId); }
  void Add(const RiderOffset& parameter) { offsets.push_back(parameter); }
};
bool ReadSetting(const Json& from, RiderOffsets& to);  // [{"ResourceId": …, "Offset": …}]

struct EffectAnchor {
  String id = "0";  // a bone's number, or its name
  Vector3 offset, scale{1, 1, 1}, rotation;
  bool staysInPlace = false;   // stays where the bone was
  bool keepsRotation = false;  // follows the bone's position, but not its turns
  Ref<RiderOffsets> riderOffsets = New<RiderOffsets>();

  String BoneName() const;
  bool Equals(const EffectAnchor& other) const;  // including the very same riderOffsets
};
bool ReadSetting(const Json& from, EffectAnchor& to);

}  // namespace velden
