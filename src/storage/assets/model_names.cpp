#include "storage/assets/model_names.h"

#include "engine/objects/log.h"
#include "engine/values/containers.h"

namespace velden {

String ModelNames::GetRiderModelFolderPath(const String& resourceId) { return "Rider/pl_" + resourceId + "/Model"; }
String ModelNames::GetMonsterModelFolderPath(const String& resourceId) { return "Monster/mo_" + resourceId + "/Model"; }

String ModelNames::VariantEnding(MONSTER_TYPE monsterType) {
  if (monsterType == MONSTER_TYPE::TAVRIN) return "_D";
  return monsterType == MONSTER_TYPE::ENEMY ? "_E" : "";
}

bool ModelNames::IsOfOtherVariant(const String& meshName, MONSTER_TYPE monsterType) {
  return IsOfVariant(meshName) && !meshName.Contains(monsterType == MONSTER_TYPE::TAVRIN ? "D" : "E");
}

String ModelNames::WeaponCodeIn(const String& weaponId) { return weaponId.view().substr(0, 3); }

WeaponKind ModelNames::WeaponTypeOf(const String& weaponTypeId) {
  for (std::size_t type = 0; type < WeaponCodes.size() && !weaponTypeId.IsNullOrEmpty(); ++type)
    if (weaponTypeId.view() == WeaponCodes[type]) return static_cast<WeaponKind>(type);
  Log::Error(weaponTypeId + " is not supported");
  return WeaponKind::MAX;
}

bool ModelNames::IsMainWeapon(const String& name) {
  return !name.Contains("sld") && !name.Contains("ya") && !name.Contains("sou_r");
}

String ModelNames::GetMainWeaponId(const String& weaponTypeId) {
  return weaponTypeId == String("sou") ? "sou_l" : weaponTypeId;
}

String ModelNames::GetSubWeaponId(const String& weaponTypeId) {
  constexpr std::pair<std::string_view, const char*> SubWeapons[] = {{"one", "sld"}, {"lan", "sld"},  {"gun", "sld"},
                                                                     {"bow", "ya"},  {"swo", "saya"}, {"sou", "sou_r"}};
  for (auto [code, id] : SubWeapons)
    if (weaponTypeId.view() == code) return id;
  return "";
}

String ModelNames::PersonIn(const String& riderResourceId) { return riderResourceId.Split("_")[0]; }

bool ModelNames::IsAssembledRider(const String& riderName) {
  std::int32_t number;
  if (TryParse(PersonIn(riderName).view(), number)) return number >= FirstAssembledRider;
  Log::Error("int.Parse was failed : " + riderName);
  return false;
}

}  // namespace velden
