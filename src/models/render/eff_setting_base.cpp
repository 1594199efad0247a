#include "models/render/eff_setting_base.h"

namespace velden {

String EffSettingIndividual::ConvertResourceId(const String& riderObjectName) {
  return riderObjectName.Substring(0, std::min(riderObjectName.Length(), 10));
}

const EffSettingIndividualParameter* EffSettingIndividual::FindIndividualSetting(const String& resourceId) const {
  auto found =
      std::ranges::find(effSettingIndividualParameters, resourceId, &EffSettingIndividualParameter::ResourceId);
  return found == effSettingIndividualParameters.end() ? nullptr : &*found;
}

String EffSettingBase::GetTargetBoneName() const {
  if (std::int32_t number = 0; !id.IsNullOrEmpty() && !TryParse(id.view(), number)) return id;
  return "_j" + std::string(3 - std::min<std::size_t>(id.view().size(), 3), '0') + id.str();
}

bool EffSettingBase::Equals(const EffSettingBase& other) const {
  auto isNear = [](Vector3 a, Vector3 b) { return (a - b).Length() < 1e-5f; };
  return id == other.id && isNear(offset, other.offset) && isNear(scale, other.scale) &&
         isNear(rotation, other.rotation) && jointFix == other.jointFix && isRelationType == other.isRelationType &&
         effSettingIndividual == other.effSettingIndividual;
}

static bool ReadSetting(const Json& from, EffSettingIndividualParameter& to) {
  return SettingReader(from).Read("ResourceId", to.ResourceId).Read("Offset", to.Offset).Done();
}

bool ReadSetting(const Json& from, EffSettingIndividual& to) {
  return ReadSetting(from, to.effSettingIndividualParameters);
}

bool ReadSetting(const Json& from, EffSettingBase& to) {
  return SettingReader(from)
      .Read("id", to.id)
      .Read("offset", to.offset)
      .Read("scale", to.scale)
      .Read("rotation", to.rotation)
      .Read("jointFix", to.jointFix)
      .Read("isRelationType", to.isRelationType)
      .Read("effSettingIndividual", to.effSettingIndividual)
      .Done();
}

}  // namespace velden
