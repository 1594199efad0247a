// The presets of effects on a story scene's figures. A script names a preset by its index in the riders' or monsters'
// list.
#pragma once
#include <vector>

#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

struct AssetSource;

struct TalkEffectParameter {
  String EffectName = "";  // its name within the preset
  String PrefabName = "";  // in the folder of talk effects
  String FollowBone = "null";
  bool IsLocalSpace = true;  // false: `Position` is added to the bone's place in the world
  Vector3 Position, Scale{1, 1, 1};
  Vector3 Rotate;  // degrees in the world
};

struct TalkEffectPreset {
  String PresetName = "";  // without spaces
  std::vector<TalkEffectParameter> TalkEffectParameters;
};

// "NAME_te.talkeffects.json"
struct TalkEffectSettingAsset {
  std::vector<TalkEffectPreset> Presets;
};
void ReadAsset(const AssetSource& from, Ref<TalkEffectSettingAsset>& to);

struct TalkEffectPresetName {
  String DisplayName = "", PresetName = "";
};

// "NAME.presetnames.json". Scripts rely on the order.
struct TalkEffectPresetNamesAsset {
  std::vector<TalkEffectPresetName> Names;

  // Both return an empty text if no entry matches.
  String GetDisplayName(const String& presetName) const;
  String GetPresetName(const String& displayName) const;
};
void ReadAsset(const AssetSource& from, Ref<TalkEffectPresetNamesAsset>& to);

struct TalkEffectFiles {
  static constexpr auto CommonRiderPresets = "Rider/Rider_Common/TalkEffect/pl_common_te.asset";
  static constexpr auto RiderPresetNames = "Rider/Rider_Common/TalkEffect/pl_preset_names";
  static constexpr auto CommonMonsterPresets = "Monster/Monster_Common/TalkEffect/mo_common_te.asset";
  static constexpr auto MonsterPresetNames = "Monster/Monster_Common/TalkEffect/mo_preset_names";
  static constexpr auto EffectFolder = "Effect/ef_talk";

  static String PresetsPathOf(const String& resourceID);
  static String TemplatePathOf(const TalkEffectParameter& parameter);  // as a script's header must name it
  // Null if the file is missing.
  static Ref<const TalkEffectSettingAsset> Load(const String& path);
  static Ref<const TalkEffectPresetNamesAsset> LoadPresetNamesAsset(const String& path);
};

// The model's own preset with this number, or else the one that all riders or monsters share, or else an empty one.
TalkEffectPreset ResolveTalkEffectPreset(const String& modelName, const String& presetNumber);

}  // namespace velden
