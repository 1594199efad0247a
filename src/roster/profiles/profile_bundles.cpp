#include "roster/profiles/profile_bundles.h"

#include "basics/scene_names.h"
#include "engine/objects/world.h"
#include "master/riders/riders.h"
#include "sound/rider_voices.h"
#include "storage/assets/model_names.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void ProfileBundles::NoteShown(const String& resourceId, std::uint32_t color) {
  auto known = std::ranges::find_if(_characters,
                                    [&](auto& data) { return data.resourceId == resourceId && data.color == color; });
  if (known != _characters.end()) {
    std::rotate(known, known + 1, _characters.end());
    return;
  }
  _characters.push_back({resourceId, color});
  if (_characters.size() > MostCharacters) UnloadOldest();
}

void ProfileBundles::UnloadAll() {
  while (!_characters.empty()) UnloadOldest();
}

void ProfileBundles::UnloadOldest() {
  ShownCharacter data = std::move(_characters.front());
  _characters.erase(_characters.begin());
  if (owner == Owner::OPENER || (owner == Owner::RIDER && World::Current().activeScene().name == SceneName::Gacha))
    return;

  std::vector<String> bundles{ModelNames::GetMonsterModelFolderPath(data.resourceId)};
  if (owner == Owner::RIDER)
    bundles = {ModelNames::GetRiderModelFolderPath(data.resourceId),
               ResourceCommon::GetRiderFull2DPath(data.resourceId, data.color, /*isFolder=*/true),
               RiderSpeechPath(data.resourceId, /*isFolder=*/true)};
  for (const String& path : data.paths) bundles.push_back(ResourceLoading::GetBundleName(path));
  for (const String& bundle : bundles) ResourceLoading::UnloadBundle(bundle);
}

void ProfileBundles::AddPaths(const std::vector<String>& paths) {
  std::vector<String>& known = _characters.back().paths;
  for (const String& path : paths)
    if (std::ranges::find(known, path) == known.end()) known.push_back(path);
}

void ProfileBundles::AddRiderSounds(const MasterRiderRecord& rider, std::int32_t voiceVariant) {
  constexpr auto Setting = "Sound/SrqrSetting/Rider/pl_{0}{1}/pl_{0}{1}";
  String suffix = voiceVariant == 0 ? "" : Format(voiceVariant < 10 ? "_0{0}" : "_{0}", voiceVariant);
  AddPaths({Format(Setting, rider.ResourceId, ""), Format(Setting, rider.ResourceId, suffix)});
}

void ProfileBundles::AddTavrinSounds(const String& monsterId) {
  AddPaths({Format("Sound/SrqrSetting/Monster/mo_{0}/mo_{0}", monsterId)});
}

void ProfileBundles::AddWeapons(const MasterRiderRecord& rider) {
  const String& weapon = rider.WeaponId;
  if (weapon.Length() < 3) return;
  String type = ModelNames::WeaponCodeIn(weapon);
  AddPaths({Format("Weapon/{0}/{1}/Model/{2}", type, weapon,
                   weapon.Replace(type.view(), ModelNames::GetMainWeaponId(type).view())),
            Format("Sound/SrqrSetting/Weapon/{0}/{1}/{1}", type, weapon)});
}

}  // namespace velden
