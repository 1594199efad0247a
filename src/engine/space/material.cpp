#include "engine/space/material.h"

#include <nlohmann/json.hpp>

#include "engine/assets/shipped.h"
#include "engine/draw/sprite.h"
#include "engine/objects/fields.h"

namespace velden {
namespace {

struct ShaderValue {
  std::string_view name;
  Color value;
};
constexpr Color ShadeViolet{0.86f, 0.74f, 0.9f};
constexpr ShaderValue ToonValues[] = {
    {"_FinalBaseColor", {}},  // the color that is drawn: the product of the next two
    {"_BaseColor", {}},
    {"_BaseIntensity", {1}},
    {"_Final_1st_ShadeColor", ShadeViolet},  // likewise
    {"_1st_ShadeColor", ShadeViolet},
    {"_1st_ShadeIntensity", {1}},
    {"_1st_ShadeColor_Step", {0.5f}},  // how much of a sphere is in the shade
    {"_1st_ShadeColor_Feather", {0.02f}},
    {"_RimLightColor", {0.13f, 0.13f, 0.13f}},
    {"_RimLight_Power", {1}},
    {"_RimLight_InsideMask", {0.75f}},
    {"_ColorMaskColor_R", {}},
    {"_ColorMaskColor_G", {}},
    {"_AngelRing_Color", {0, 0, 0}},  // a band of gloss
    {"_AR_OffsetU", {0}},
    {"_AR_OffsetV", {0}},
    {"_Outline_Width", {1}},
};
constexpr ShaderValue DecalValues[] = {{"_FinalBaseColor", {}}, {"_BaseColor", {}}, {"_BaseIntensity", {1}}};
constexpr ShaderValue UnlitValues[] = {{"_Color", {}}, {"_Intensity", {1}}, {"_Fog", {1}}};
constexpr ShaderValue GlowValues[] = {{"_Color", {}}, {"_Intensity", {1}}};

struct NamedShader {
  std::string_view name;
  Shading shading;
  std::int32_t queue;
  std::span<const ShaderValue> values;
};
constexpr NamedShader Shaders[] = {
    {"velden/NewToonShader", Shading::TOON, RenderQueue::Opaque, ToonValues},
    {"velden/NewToonShaderExtend", Shading::TOON, RenderQueue::Opaque, ToonValues},
    {"velden/NewToonShaderDecal", Shading::DECAL, RenderQueue::Blended, DecalValues},
    {"velden/Unlit", Shading::UNLIT, RenderQueue::Opaque, UnlitValues},
    {"velden/VFX_Alpha", Shading::UNLIT, RenderQueue::Effects, GlowValues},
    {"velden/VFX_Add", Shading::ADDITIVE, RenderQueue::Effects, GlowValues},
    {"velden/Obj_Blend", Shading::ADDITIVE, RenderQueue::Effects, GlowValues},
    {"velden/Obj_z_prepass", Shading::DEPTH, RenderQueue::Opaque, {}},
    {"Hidden/StencilOutliineFilter", Shading::FILTER, RenderQueue::Opaque, {}},
};

template <class Named>
auto* FindNamed(Named& all, std::string_view name) {
  auto found = std::ranges::find_if(all, [name](auto& each) { return each.name == name; });
  return found == std::end(all) ? nullptr : &*found;
}

}  // namespace

bool Material::HasShader(std::string_view shader) { return FindNamed(Shaders, shader); }

Material::Material(std::string_view shader) {
  const NamedShader* known = FindNamed(Shaders, shader);
  if (!known) throw std::invalid_argument("there is no shader \"" + std::string(shader) + "\"");
  _shader = known->name;
  _shading = known->shading;
  renderQueue = known->queue;
  for (const ShaderValue& each : known->values) SetColor(each.name, each.value);
}

bool Material::HasProperty(std::string_view property) const {
  return FindNamed(_values, property) || FindTexture(property);
}

Color Material::GetColor(std::string_view property) const {
  const Value* found = FindNamed(_values, property);
  return found ? found->value : Color{0, 0, 0, 0};
}

void Material::SetColor(std::string_view property, Color value) {
  if (Value* found = FindNamed(_values, property))
    found->value = value;
  else
    _values.push_back({std::string(property), value});
}

const Material::TextureSlot* Material::FindTexture(std::string_view property) const {
  return FindNamed(_textures, property);
}

Material::TextureSlot& Material::FindOrAddTexture(std::string_view property) {
  TextureSlot* found = FindNamed(_textures, property);
  return found ? *found : _textures.emplace_back(TextureSlot{.name = std::string(property)});
}

Vector2 Material::GetTextureOffset(std::string_view property) const {
  const TextureSlot* found = FindTexture(property);
  return found ? found->offset : Vector2{};
}

void Material::ShowSprite(const String& path) {
  Ref<Sprite> sprite = Shipped::GetSprite(path);
  TextureSlot& slot = FindOrAddTexture();
  slot.texture = sprite->texture;
  slot.offset = {sprite->uv.x, sprite->uv.y};
  slot.scale = {sprite->uv.width, sprite->uv.height};
}

bool Material::ReadValues(const Json& values) {
  if (!values.is_object()) return false;
  for (auto& [property, value] : values.items()) {
    Color color;
    if (!ReadSetting(value, color.r) && !ReadSetting(value, color)) return false;
    SetColor(property, color);
  }
  return true;
}

bool ReadSetting(const Json& from, Ref<Material>& to) {
  if (!from.is_object()) return false;
  auto material = New<Material>(from.value("shader", "velden/NewToonShader"));
  material->name = from.value("name", "");
  material->renderQueue = from.value("queue", material->renderQueue);
  material->isDoubleSided = from.value("isDoubleSided", false);
  if (from.contains("sprite")) material->ShowSprite(from["sprite"].get<std::string>());
  to = material;
  return !from.contains("values") || material->ReadValues(from["values"]);
}

}  // namespace velden
