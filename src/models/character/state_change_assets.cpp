#include "models/character/state_change_assets.h"

#include "engine/objects/log.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

const MeshActiveData* StateInfoAsset::FindMesh(const String& meshName) const {
  auto found = std::ranges::find(meshActiveDataList, meshName, &MeshActiveData::name);
  return found == meshActiveDataList.end() ? nullptr : &*found;
}

const StateInfoAsset* StateChangeAssets::StateAt(std::int32_t index) const {
  if (static_cast<std::size_t>(index) < stateInfo.size()) return &stateInfo[static_cast<std::size_t>(index)];
  Log::Debug("StateChangeAssets.StateAt() : input parameter is out of range");
  return nullptr;
}

std::int32_t StateChangeAssets::IndexOfState(const String& stateName) const {
  auto found = std::ranges::find(stateInfo, stateName, &StateInfoAsset::stateName);
  return found == stateInfo.end() ? -1 : static_cast<std::int32_t>(found - stateInfo.begin());
}

std::vector<String> StateChangeAssets::StateNames() const {
  std::vector<String> names;
  for (const StateInfoAsset& state : stateInfo) names.push_back(state.stateName);
  return names;
}

static bool ReadSetting(const Json& from, StateInfoAsset& to) {
  return SettingReader(from)
      .Read("stateName", to.stateName)
      .Read("matAnimPrefab", to.matAnimPrefab)
      .Read("meshActiveDataList", to.meshActiveDataList)
      .Read("boneTransInfoList", to.boneTransInfoList)
      .Done();
}
static bool ReadSetting(const Json& from, StateChangeEffectAsset& to) {
  return SettingReader(from).Read("_effectPrefab", to._effectPrefab).Read("_effectTrans", to._effectTrans).Done();
}
static bool ReadSetting(const Json& from, StateChangeSoundAsset& to) {
  return SettingReader(from)
      .Read("_soundCategory", to._soundCategory)
      .Read("_soundId", to._soundId)
      .Read("_soundDelayTime", to._soundDelayTime)
      .Done();
}
static bool ReadSetting(const Json& from, StateChangeAssets& to) { return ReadSetting(from, to.stateInfo); }
static bool ReadSetting(const Json& from, StateChangeEffectAssets& to) { return ReadSetting(from, to._stateLists); }
static bool ReadSetting(const Json& from, StateChangeSoundAssets& to) { return ReadSetting(from, to._stateLists); }

void ReadAsset(const AssetSource& from, Ref<StateChangeAssets>& to) { ReadSettingAsset(from, "states", to); }
void ReadAsset(const AssetSource& from, Ref<StateChangeEffectAssets>& to) { ReadSettingAsset(from, "states", to); }
void ReadAsset(const AssetSource& from, Ref<StateChangeSoundAssets>& to) { ReadSettingAsset(from, "states", to); }

StateChangeFiles StateChangeFiles::Load(const String& modelPath) {
  return {ResourceLoading::LoadNow<StateChangeAssets>(modelPath + "_sc"),
          ResourceLoading::LoadNow<StateChangeEffectAssets>(modelPath + "_eff_sc"),
          ResourceLoading::LoadNow<StateChangeSoundAssets>(modelPath + "_snd_sc")};
}

}  // namespace velden
