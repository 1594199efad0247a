// A bystander put together from common parts takes his own colors and face when he first appears.
#pragma once
#include "engine/objects/setting_reader.h"
#include "engine/space/material.h"

namespace velden {

class SkinnedMeshRenderer;

VELDEN_ENUM(MargeNPCMaterialData_PERSONALITY_TYPE, F_PURE, F_COOL, F_PLAYFUL, M_BLOOD = 100, M_COOL, M_ELATED)
VELDEN_ENUM(MargeNPCMaterialData_STONE_TYPE, PLAYER, ENEMY)

struct MargeNPCMaterialData {
  using PERSONALITY_TYPE = MargeNPCMaterialData_PERSONALITY_TYPE;
  using STONE_TYPE = MargeNPCMaterialData_STONE_TYPE;

  bool showsOwnHead = true;                                // the body's own head is shown
  Ref<Material> headMaterial, eyeMaterial, mouthMaterial;  // null: the face keeps its own
  Color muscleMatCol, headMatCol, eyeMatCol, mouthMatCol;
  Color hairMainCol, hairSubCol, bodyMainCol, bodySubCol;
  Color maskMatCol, maskMatColSub;

  // Notes of its author.
  PERSONALITY_TYPE personalityType{};
  bool isUseMask = false;
  std::int32_t useHairIndex = -1;
  Vector3 stonePosOffset, stoneRotOffset;
  STONE_TYPE stoneType{};
};
bool ReadSetting(const Json& from, MargeNPCMaterialData& to);

// On the model's root; the parts lie below "skin/hair", "skin/face", "skin/body" and "skin/mask".
class BystanderLook : public Component {
 public:
  struct DefaultMaterialSetting {
    std::vector<Ref<Material>> defaultMaterialList;
    Ptr<SkinnedMeshRenderer> skinnedMeshRenderer;
  };
  Setting<Ref<MargeNPCMaterialData>> margeNPCMatAsset{this, "margeNPCMatAsset"};  // null: the parts stay as they are
  std::vector<DefaultMaterialSetting> defaultMatList;                             // as the meshes were found

  void Init();  // finds the parts, and sizes the head
  void SetSettings();

  void FirstFrame() override;

 private:
  using Skins = std::vector<Ptr<SkinnedMeshRenderer>>;
  Skins Collect(const char* path);

  Skins hairSkinList, faceSkinList, bodySkinList, maskSkinList;
};

}  // namespace velden
