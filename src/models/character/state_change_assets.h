// The named states of a model's look, with their effects and sounds. Each file is a list, by the states' indexes:
//
//   NAME_sc.states.json       [{"stateName": "通常", "meshActiveDataList": [{"name": "horn", "isActive": false}]}, ...]
//   NAME_eff_sc.states.json   [[], [{"_effectPrefab": "Effect/Family/motes", "_effectTrans": {"bone": "_j000"}}]]
//   NAME_snd_sc.states.json   [[], [{"_soundCategory": 7, "_soundId": 3}]]
#pragma once
#include "engine/objects/templates.h"
#include "models/render/bone_mover.h"
#include "models/render/material_animation.h"

namespace velden {

struct AssetSource;

struct StateChangeDefine {
  static constexpr auto LeaveToTables = "マスターに任せる";
};

struct ModelStateAsset {
  String stateName = "";
  String materialAnimation =
      "";  // a template with MaterialAnims, each on an object with the name of the materials that it moves
  std::vector<MeshSwitch> meshSwitches{};  // other meshes stay as they were
  std::vector<Ref<BoneMove>> boneMoves{};

  const MeshSwitch* FindMesh(const String& meshName) const;  // null: none
};

struct StateChangeAssets {
  std::vector<ModelStateAsset> states;

  const ModelStateAsset* StateAt(std::int32_t index) const;  // null: none
  std::int32_t IndexOfState(const String& stateName) const;  // -1: none
  std::vector<String> StateNames() const;
};

struct StateChangeEffectAsset {
  String prefab = "";
  Ref<BoneMove> move = New<BoneMove>();  // on the root if there is no such bone
};
struct StateChangeEffectAssets {
  std::vector<std::vector<StateChangeEffectAsset>> byState;
};

struct StateChangeSoundAsset {
  std::int32_t category = -1;  // an Audio::CATEGORY; -1 plays nothing
  std::int32_t soundNumber = -1;
  float delaySeconds = 0;
};
struct StateChangeSoundAssets {
  std::vector<std::vector<StateChangeSoundAsset>> byState;
};

void ReadAsset(const AssetSource& from, Ref<StateChangeAssets>& to);
void ReadAsset(const AssetSource& from, Ref<StateChangeEffectAssets>& to);
void ReadAsset(const AssetSource& from, Ref<StateChangeSoundAssets>& to);

// The three of one model; each may be null.
struct StateChangeFiles {
  Ref<StateChangeAssets> states;
  Ref<StateChangeEffectAssets> effects{};
  Ref<StateChangeSoundAssets> sounds{};

  static StateChangeFiles Load(const String& modelPath);
  bool IsEmpty() const { return !states && !effects && !sounds; }
};

}  // namespace velden
