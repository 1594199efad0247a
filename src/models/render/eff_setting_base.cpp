#include "models/render/eff_setting_base.h"

namespace velden {

String EffSettingIndivisual::ConvertResourceId(const String& riderObjectName) {
  return riderObjectName.Substring(0, std::min(riderObjectName.Length(), 10));
}

const EffSettingIndivisualParameter* EffSettingIndivisual::FindIndivisualSetting(const String& resourceId) const {
  auto found =
      std::ranges::find(effSettingIndivisualParameters, resourceId, &EffSettingIndivisualParameter::ResourceId);
  return found == effSettingIndivisualParameters.end() ? nullptr : &*found;
}

String EffSettingBase::GetTargetBoneName() const {
  if (std::int32_t number = 0; !id.IsNullOrEmpty() && !TryParse(id.view(), number)) return id;
  return "_j" + std::string(3 - std::min<std::size_t>(id.view().size(), 3), '0') + id.str();
}

bool EffSettingBase::Equals(const EffSettingBase& other) const {
  auto isNear = [](Vector3 a, Vector3 b) { return (a - b).Length() < 1e-5f; };
  return id == other.id && isNear(offset, other.offset) && isNear(scale, other.scale) &&
         isNear(rotation, other.rotation) && jointFix == other.jointFix && isRelationType == other.isRelationType &&
         effSettingIndivisual == other.effSettingIndivisual;
}

static bool ReadSetting(const Json& from, EffSettingIndivisualParameter& to) {
  return SettingReader(from).Read("ResourceId", to.ResourceId).Read("Offset", to.Offset).Done();
}

bool ReadSetting(const Json& from, EffSettingIndivisual& to) {
  return ReadSetting(from, to.effSettingIndivisualParameters);
}

bool ReadSetting(const Json& from, EffSettingBase& to) {
  return SettingReader(from)
      .Read("id", to.id)
      .Read("offset", to.offset)
      .Read("scale", to.scale)
      .Read("rotation", to.rotation)
      .Read("jointFix", to.jointFix)
      .Read("isRelationType", to.isRelationType)
      .Read("effSettingIndivisual", to.effSettingIndivisual)
      .Done();
}

}  // namespace velden
