#include "models/model_define.h"

#include "engine/objects/log.h"
#include "engine/values/containers.h"

namespace velden {

String ModelDefine::GetMainWeaponId(const String& weaponTypeId) {
  return weaponTypeId == String("sou") ? "sou_l" : weaponTypeId;
}

String ModelDefine::GetSubWeaponId(const String& weaponTypeId) {
  constexpr std::pair<std::string_view, const char*> SubWeapons[] = {{"one", "sld"}, {"lan", "sld"},  {"gun", "sld"},
                                                                     {"bow", "ya"},  {"swo", "saya"}, {"sou", "sou_r"}};
  for (auto [code, id] : SubWeapons)
    if (weaponTypeId.view() == code) return id;
  return "";
}

bool ModelDefine::IsMergeRider(const String& riderName) {
  std::int32_t number;
  if (TryParse(riderName.Split("_")[0].view(), number)) return number >= UNIQUE_RIDER_SEPARATE;
  Log::Error("int.Parse was failed : " + riderName);
  return false;
}

}  // namespace velden
