#include "models/unused/bystander_look.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/bones.h"
#include "models/character/rider_face.h"

namespace velden {

VELDEN_COMPONENT(BystanderLook, "MargeNPCSetting")

namespace {

constexpr std::string_view RedMask = "_ColorMaskColor_R", GreenMask = "_ColorMaskColor_G";

void PaintNpcHair(Material& material, const MargeNPCMaterialData& data) {
  material.SetColor(RedMask, data.hairMainCol);
  material.SetColor(GreenMask, data.hairSubCol);
}

void PaintNpcFace(Material& material, const MargeNPCMaterialData& data) {
  if (material.name.Contains("eye")) material.SetColor(GreenMask, data.eyeMatCol);
  if (material.name.Contains("mouth")) material.SetColor(GreenMask, data.mouthMatCol);
  if (material.name.Contains("head")) material.SetColor(GreenMask, data.headMatCol);
  material.SetColor(RedMask, data.muscleMatCol);
}

void PaintNpcBody(Material& material, const MargeNPCMaterialData& data) {
  bool isSkin = material.name.Contains("skin");
  material.SetColor(RedMask, isSkin ? data.muscleMatCol : data.bodyMainCol);
  if (!isSkin) material.SetColor(GreenMask, data.bodySubCol);
}

void PaintNpcMask(Material& material, const MargeNPCMaterialData& data) {
  if (material.name.Contains("mask"))
    material.SetColor(RedMask, data.maskMatCol);
  else if (material.name.Contains("redeye") || material.name.Contains("red_e"))
    material.SetColor("_Color", data.maskMatColSub);
  if (material.name.Contains("make")) material.SetColor(RedMask, data.muscleMatCol);
}

// Drops materials that don't belong to the face.
std::vector<Ref<Material>> NpcFaceMaterials(const SkinnedMeshRenderer& face, const MargeNPCMaterialData& data) {
  std::vector<Ref<Material>> materials;
  for (const Ref<Material>& own : face.SharedMaterials()) {
    auto take = [&](const Ref<Material>& given) { materials.push_back(given ? given : own); };
    if (!own) continue;
    if (own->name.Contains("eye"))
      take(data.eyeMaterial);
    else if (own->name.Contains("mouth"))
      take(data.mouthMaterial);
    else if (own->name.Contains("make") || own->name.Contains("head"))
      take(data.headMaterial);
  }
  return materials;
}

}  // namespace

bool ReadSetting(const Json& from, MargeNPCMaterialData& to) {
  SettingReader reader(from);
  reader.Read("isFaceDrow", to.showsOwnHead).Read("headMaterial", to.headMaterial);
  reader.Read("eyeMaterial", to.eyeMaterial).Read("mouthMaterial", to.mouthMaterial);
  reader.Read("muscleMatCol", to.muscleMatCol).Read("headMatCol", to.headMatCol);
  reader.Read("eyeMatCol", to.eyeMatCol).Read("mouthMatCol", to.mouthMatCol);
  reader.Read("hairMainCol", to.hairMainCol).Read("hairSubCol", to.hairSubCol);
  reader.Read("bodyMainCol", to.bodyMainCol).Read("bodySubCol", to.bodySubCol);
  reader.Read("maskMatCol", to.maskMatCol).Read("maskMatColSub", to.maskMatColSub);
  reader.Read("personalityType", to.personalityType).Read("isUseMask", to.isUseMask);
  reader.Read("useHairIndex", to.useHairIndex).Read("stoneType", to.stoneType);
  return reader.Read("stonePosOffset", to.stonePosOffset).Read("stoneRotOffset", to.stoneRotOffset).Done();
}

void BystanderLook::FirstFrame() {
  Init();
  SetSettings();
}

BystanderLook::Skins BystanderLook::Collect(const char* path) {
  GameObject* part = gameObject().Find(path);
  if (!part) return {};
  auto meshes = part->GetInChildren<SkinnedMeshRenderer>();
  for (SkinnedMeshRenderer* mesh : meshes) defaultMatList.push_back({mesh->SharedMaterials(), mesh});
  return {meshes.begin(), meshes.end()};
}

void BystanderLook::Init() {
  hairSkinList = Collect("skin/hair");
  faceSkinList = Collect("skin/face");
  bodySkinList = Collect("skin/body");
  maskSkinList = Collect("skin/mask");

  GameObject* face = gameObject().Find("skin/face");
  GameObject* head = FirstActiveNamed(gameObject().Find("null"), "_j004");
  if (!face || !head) return;
  String kind = face->ChildCount() > 0 ? face->Child(0)->name : "";
  float size = kind.IsNullOrEmpty() ? 1 : kind.Contains("f_fa") ? 0.94f : 0.95f;
  head->transform.scale = {size, size, size};
}

void BystanderLook::SetSettings() {
  if (!margeNPCMatAsset.value) {
    Log::Error(gameObject().name + ": its MargeNPCSetting has no margeNPCMatAsset");
    return;
  }
  const MargeNPCMaterialData& data = *margeNPCMatAsset.value;
  auto paint = [&data](const Ptr<SkinnedMeshRenderer>& mesh, auto* painter) {
    for (const Ref<Material>& material : mesh->OwnMaterials())
      if (material) painter(*material, data);
  };
  for (auto& hair : hairSkinList) paint(hair, PaintNpcHair);
  for (auto& face : faceSkinList) {
    face->SetSharedMaterials(NpcFaceMaterials(*face, data));
    paint(face, PaintNpcFace);
    if (auto* manager = face->Get<RiderFace>()) manager->FindMaterials();
  }
  for (auto& body : bodySkinList) {
    GameObject& object = body->gameObject();
    if (object.name == "_p001_h0" || object.name == "_p000_body_h") object.SetActive(data.showsOwnHead);
    paint(body, PaintNpcBody);
  }
  for (auto& mask : maskSkinList) paint(mask, PaintNpcMask);
}

}  // namespace velden
