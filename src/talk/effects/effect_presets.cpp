#include "talk/effects/effect_presets.h"

#include <algorithm>
#include <charconv>

#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {

bool IsRiderId(const String& resourceID) { return resourceID.view().substr(0, resourceID.view().find('_')) == "pl"; }

}  // namespace

static bool ReadSetting(const Json& from, TalkEffectParameter& to) {
  return SettingReader(from)
      .Read("EffectName", to.EffectName)
      .Read("PrefabName", to.PrefabName)
      .Read("FollowBone", to.FollowBone)
      .Read("IsLocalSpace", to.IsLocalSpace)
      .Read("Position", to.Position)
      .Read("Scale", to.Scale)
      .Read("Rotate", to.Rotate)
      .Done();
}

static bool ReadSetting(const Json& from, TalkEffectPreset& to) {
  SettingReader(from).Read("PresetName", to.PresetName).Read("TalkEffectParameters", to.TalkEffectParameters).Done();
  to.PresetName = to.PresetName.Replace(" ", "");
  return true;
}

static bool ReadSetting(const Json& from, TalkEffectSettingAsset& to) {
  return SettingReader(from).Read("Presets", to.Presets).Done();
}

static bool ReadSetting(const Json& from, TalkEffectPresetName& to) {
  return SettingReader(from).Read("DisplayName", to.DisplayName).Read("PresetName", to.PresetName).Done();
}

static bool ReadSetting(const Json& from, TalkEffectPresetNamesAsset& to) {
  return SettingReader(from).Read("TalkEffectDisplayNameDics", to.Names).Done();
}

void ReadAsset(const AssetSource& from, Ref<TalkEffectSettingAsset>& to) { ReadSettingAsset(from, "talkeffects", to); }

void ReadAsset(const AssetSource& from, Ref<TalkEffectPresetNamesAsset>& to) {
  ReadSettingAsset(from, "presetnames", to);
}

String TalkEffectPresetNamesAsset::GetDisplayName(const String& presetName) const {
  for (const auto& entry : Names)
    if (entry.PresetName.Replace(" ", "") == presetName) return entry.DisplayName;
  return "";
}

String TalkEffectPresetNamesAsset::GetPresetName(const String& displayName) const {
  for (const auto& entry : Names)
    if (entry.DisplayName == displayName) return entry.PresetName;
  return "";
}

String TalkEffectFiles::PresetsPathOf(const String& resourceID) {
  return Format("{0}/{1}/Model/{1}_te.asset", IsRiderId(resourceID) ? "Rider" : "Monster", resourceID);
}

String TalkEffectFiles::TemplatePathOf(const TalkEffectParameter& parameter) {
  return Format("{0}/{1}", EffectFolder, parameter.PrefabName).Replace(".json", "");
}

Ref<const TalkEffectSettingAsset> TalkEffectFiles::Load(const String& path) {
  return ResourceLoading::LoadNow<TalkEffectSettingAsset>(path.Replace(".asset", ""));
}

Ref<const TalkEffectPresetNamesAsset> TalkEffectFiles::LoadPresetNamesAsset(const String& path) {
  return ResourceLoading::LoadNow<TalkEffectPresetNamesAsset>(path.Replace(".asset", ""));
}

TalkEffectPreset ResolveTalkEffectPreset(const String& modelName, const String& presetNumber) {
  using Files = TalkEffectFiles;
  std::string_view digits = presetNumber.view();
  std::size_t number = 0;
  auto [end, error] = std::from_chars(digits.begin(), digits.end(), number);
  if (error != std::errc() || end != digits.end()) return {};

  bool isRider = IsRiderId(modelName);
  auto names = Files::LoadPresetNamesAsset(isRider ? Files::RiderPresetNames : Files::MonsterPresetNames);
  if (!names || number >= names->Names.size()) return {};
  String name = names->Names[number].PresetName.Replace(" ", "");

  // The names of tavrins' models end with _D, those of enemies' with _E.
  String id = isRider ? modelName : modelName.Replace("_D", "").Replace("_E", "");
  String common = isRider ? Files::CommonRiderPresets : Files::CommonMonsterPresets;
  for (const String& path : {Files::PresetsPathOf(id), common}) {
    auto asset = Files::Load(path);
    if (!asset) continue;
    auto found = std::ranges::find(asset->Presets, name, &TalkEffectPreset::PresetName);
    if (found != asset->Presets.end()) return *found;
  }
  return {};
}

}  // namespace velden
