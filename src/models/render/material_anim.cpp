#include "models/render/material_anim.h"

#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(MaterialAnim)

namespace {
constexpr std::pair<std::string_view, Setting<Color> MaterialAnim::*> ToonColors[] = {
    {"_1st_ShadeColor", &MaterialAnim::FirstShadeColor}, {"_ColorMaskColor_R", &MaterialAnim::ColorMaskR},
    {"_ColorMaskColor_G", &MaterialAnim::ColorMaskG},    {"_RimLightColor", &MaterialAnim::RimLightColor},
    {"_AngelRing_Color", &MaterialAnim::AngelRingColor},
};
constexpr std::pair<std::string_view, Setting<float> MaterialAnim::*> ToonNumbers[] = {
    {"_1st_ShadeIntensity", &MaterialAnim::FirstShaderIntensity},
    {"_1st_ShadeColor_Step", &MaterialAnim::FirstShadeColorStep},
    {"_1st_ShadeColor_Feather", &MaterialAnim::FirstShadeColorFeather},
    {"_RimLight_Power", &MaterialAnim::RimLightPower},
    {"_RimLight_InsideMask", &MaterialAnim::RimLightInsideMask},
    {"_AR_OffsetU", &MaterialAnim::AROffsetU},
    {"_AR_OffsetV", &MaterialAnim::AROffsetV},
};

Color Brightened(Color color, float intensity) { return color * Color{intensity, intensity, intensity, 1}; }
}  // namespace

void MaterialAnim::SetShaderType(SHADER_TYPE type) {
  _shaderType = type;
  auto first = std::ranges::find_if(materials, [](auto& material) { return bool(material); });
  if (type == SHADER_TYPE::NEW_TOON_SHADER && first != materials.end()) ReadToonValues(*first);
}

void MaterialAnim::ReadToonValues(const Ref<Material>& material) {
  if (!material) return;
  for (auto [property, field] : ToonColors) this->*field = material->GetColor(property);
  for (auto [property, field] : ToonNumbers) this->*field = material->GetFloat(property);
}

void MaterialAnim::WriteToonValues(const Ref<Material>& material) const {
  if (!material) return;
  for (auto [property, field] : ToonColors) material->SetColor(property, this->*field);
  for (auto [property, field] : ToonNumbers) material->SetFloat(property, this->*field);
  material->SetColor("_Final_1st_ShadeColor", Brightened(FirstShadeColor, FirstShaderIntensity));
}

void MaterialAnim::Update() {
  for (const Ref<Material>& material : materials) {
    if (!material) continue;
    material->SetTextureOffset(Material::MainTexture, uvNormal);
    if (_shaderType == SHADER_TYPE::ADD) {
      material->SetColor("_Color", color);
      material->SetFloat("_Intensity", intensity);
      continue;
    }
    material->SetColor("_BaseColor", color);
    material->SetFloat("_BaseIntensity", intensity);
    material->SetColor("_FinalBaseColor", Brightened(color, intensity));
    if (_shaderType == SHADER_TYPE::NEW_TOON_SHADER_EXTEND)
      material->SetTextureOffset("_ExtendTex", uvExtend);
    else
      WriteToonValues(material);
  }
}

bool ReadSetting(const Json& from, MonsterColors& to) {
  return SettingReader(from).Read("colR", to.colorOfRedMask).Read("colG", to.colorOfGreenMask).Done();
}

bool ReadSetting(const Json& from, MeshSwitch& to) {
  return SettingReader(from).Read("isActive", to.isActive).Read("name", to.name).Done();
}

}  // namespace velden
