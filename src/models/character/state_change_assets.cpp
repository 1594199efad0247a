#include "models/character/state_change_assets.h"

#include "engine/objects/log.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

const MeshSwitch* ModelStateAsset::FindMesh(const String& meshName) const {
  auto found = std::ranges::find(meshSwitches, meshName, &MeshSwitch::name);
  return found == meshSwitches.end() ? nullptr : &*found;
}

const ModelStateAsset* StateChangeAssets::StateAt(std::int32_t index) const {
  if (static_cast<std::size_t>(index) < states.size()) return &states[static_cast<std::size_t>(index)];
  Log::Debug("StateChangeAssets.StateAt() : input parameter is out of range");
  return nullptr;
}

std::int32_t StateChangeAssets::IndexOfState(const String& stateName) const {
  auto found = std::ranges::find(states, stateName, &ModelStateAsset::stateName);
  return found == states.end() ? -1 : static_cast<std::int32_t>(found - states.begin());
}

std::vector<String> StateChangeAssets::StateNames() const {
  std::vector<String> names;
  for (const ModelStateAsset& state : states) names.push_back(state.stateName);
  return names;
}

static bool ReadSetting(const Json& from, ModelStateAsset& to) {
  return SettingReader(from)
      .Read("stateName", to.stateName)
      .Read("matAnimPrefab", to.materialAnimation)
      .Read("meshActiveDataList", to.meshSwitches)
      .Read("boneTransInfoList", to.boneMoves)
      .Done();
}
static bool ReadSetting(const Json& from, StateChangeEffectAsset& to) {
  return SettingReader(from).Read("_effectPrefab", to.prefab).Read("_effectTrans", to.move).Done();
}
static bool ReadSetting(const Json& from, StateChangeSoundAsset& to) {
  return SettingReader(from)
      .Read("_soundCategory", to.category)
      .Read("_soundId", to.soundNumber)
      .Read("_soundDelayTime", to.delaySeconds)
      .Done();
}
static bool ReadSetting(const Json& from, StateChangeAssets& to) { return ReadSetting(from, to.states); }
static bool ReadSetting(const Json& from, StateChangeEffectAssets& to) { return ReadSetting(from, to.byState); }
static bool ReadSetting(const Json& from, StateChangeSoundAssets& to) { return ReadSetting(from, to.byState); }

void ReadAsset(const AssetSource& from, Ref<StateChangeAssets>& to) { ReadSettingAsset(from, "states", to); }
void ReadAsset(const AssetSource& from, Ref<StateChangeEffectAssets>& to) { ReadSettingAsset(from, "states", to); }
void ReadAsset(const AssetSource& from, Ref<StateChangeSoundAssets>& to) { ReadSettingAsset(from, "states", to); }

StateChangeFiles StateChangeFiles::Load(const String& modelPath) {
  return {ResourceLoading::LoadNow<StateChangeAssets>(modelPath + "_sc"),
          ResourceLoading::LoadNow<StateChangeEffectAssets>(modelPath + "_eff_sc"),
          ResourceLoading::LoadNow<StateChangeSoundAssets>(modelPath + "_snd_sc")};
}

}  // namespace velden
