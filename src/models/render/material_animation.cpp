#include "models/render/material_animation.h"

#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(MaterialAnimation, "MaterialAnim")

namespace {
constexpr std::pair<std::string_view, Setting<Color> MaterialAnimation::*> ToonColors[] = {
    {"_1st_ShadeColor", &MaterialAnimation::FirstShadeColor}, {"_ColorMaskColor_R", &MaterialAnimation::ColorMaskR},
    {"_ColorMaskColor_G", &MaterialAnimation::ColorMaskG},    {"_RimLightColor", &MaterialAnimation::RimLightColor},
    {"_AngelRing_Color", &MaterialAnimation::AngelRingColor},
};
constexpr std::pair<std::string_view, Setting<float> MaterialAnimation::*> ToonNumbers[] = {
    {"_1st_ShadeIntensity", &MaterialAnimation::FirstShaderIntensity},
    {"_1st_ShadeColor_Step", &MaterialAnimation::FirstShadeColorStep},
    {"_1st_ShadeColor_Feather", &MaterialAnimation::FirstShadeColorFeather},
    {"_RimLight_Power", &MaterialAnimation::RimLightPower},
    {"_RimLight_InsideMask", &MaterialAnimation::RimLightInsideMask},
    {"_AR_OffsetU", &MaterialAnimation::AROffsetU},
    {"_AR_OffsetV", &MaterialAnimation::AROffsetV},
};

Color Brightened(Color color, float intensity) { return color * Color{intensity, intensity, intensity, 1}; }
}  // namespace

void MaterialAnimation::SetShaderType(SHADER_TYPE type) {
  _shaderType = type;
  auto first = std::ranges::find_if(materials, [](auto& material) { return bool(material); });
  if (type == SHADER_TYPE::NEW_TOON_SHADER && first != materials.end()) ReadToonValues(*first);
}

void MaterialAnimation::ReadToonValues(const Ref<Material>& material) {
  if (!material) return;
  for (auto [property, field] : ToonColors) this->*field = material->GetColor(property);
  for (auto [property, field] : ToonNumbers) this->*field = material->GetFloat(property);
}

void MaterialAnimation::WriteToonValues(const Ref<Material>& material) const {
  if (!material) return;
  for (auto [property, field] : ToonColors) material->SetColor(property, this->*field);
  for (auto [property, field] : ToonNumbers) material->SetFloat(property, this->*field);
  material->SetColor("_Final_1st_ShadeColor", Brightened(FirstShadeColor, FirstShaderIntensity));
}

void MaterialAnimation::Update() {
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
