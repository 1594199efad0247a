#include "models/render/effect_anchor.h"

namespace velden {

const RiderOffset* RiderOffsets::FindOffset(const String& resourceId) const {
  auto found = std::ranges::find(offsets, resourceId, &RiderOffset::ResourceId);
  return found == offsets.end() ? nullptr : &*found;
}

String EffectAnchor::BoneName() const {
  if (std::int32_t number = 0; !id.IsNullOrEmpty() && !TryParse(id.view(), number)) return id;
  return "_j" + std::string(3 - std::min<std::size_t>(id.view().size(), 3), '0') + id.str();
}

bool EffectAnchor::Equals(const EffectAnchor& other) const {
  auto isNear = [](Vector3 a, Vector3 b) { return (a - b).Length() < 1e-5f; };
  return id == other.id && isNear(offset, other.offset) && isNear(scale, other.scale) &&
         isNear(rotation, other.rotation) && staysInPlace == other.staysInPlace &&
         keepsRotation == other.keepsRotation && riderOffsets == other.riderOffsets;
}

static bool ReadSetting(const Json& from, RiderOffset& to) {
  return SettingReader(from).Read("ResourceId", to.ResourceId).Read("Offset", to.Offset).Done();
}

bool ReadSetting(const Json& from, RiderOffsets& to) { return ReadSetting(from, to.offsets); }

bool ReadSetting(const Json& from, EffectAnchor& to) {
  return SettingReader(from)
      .Read("id", to.id)
      .Read("offset", to.offset)
      .Read("scale", to.scale)
      .Read("rotation", to.rotation)
      .Read("jointFix", to.staysInPlace)
      .Read("isRelationType", to.keepsRotation)
      .Read("effSettingIndividual", to.riderOffsets)
      .Done();
}

}  // namespace velden
