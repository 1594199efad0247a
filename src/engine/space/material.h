// How a surface looks: a shader, its place in the order of drawing, named values and textures.
//
//   {"name": "head", "shader": "velden/NewToonShader", "queue": 2000, "isDoubleSided": false,
//    "values": {"_1st_ShadeColor_Step": 0.2, "_RimLightColor": "#202020"}, "sprite": "Effect/Common/Atlas/glow"}
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/values/json.h"
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

class Texture;

// What a material's shader does, in the order in which equals are drawn. material.cpp has the names and their values.
enum class Shading : std::uint8_t {
  DEPTH,     // "velden/Obj_z_prepass": hides what lies behind, shows nothing
  TOON,      // "velden/NewToonShader", "…Extend": two tones, rim and outline
  UNLIT,     // "velden/Unlit", "velden/VFX_Alpha"
  DECAL,     // "velden/NewToonShaderDecal": eyes and mouths on a toon surface
  ADDITIVE,  // "velden/Obj_Blend", "velden/VFX_Add"
  FILTER,    // "Hidden/StencilOutliineFilter"
};

// Lower queues are drawn first. From Blended on, alpha has an effect; from Transparent on, the farthest comes first.
struct RenderQueue {
  static constexpr std::int32_t Opaque = 2000, Blended = 2450, Transparent = 2501, Effects = 3000;
};

class Material {
 public:
  static constexpr std::string_view MainTexture = "_MainTex";
  static bool HasShader(std::string_view shader);
  // Starts with the shader's own values and queue. Throws std::invalid_argument if there is no such shader.
  explicit Material(std::string_view shader = "velden/NewToonShader");

  String name;
  std::int32_t renderQueue;
  bool isDoubleSided = false;
  std::string_view ShaderName() const { return _shader; }
  Shading shading() const { return _shading; }

  // A value that the material doesn't have reads as zero; setting it adds it. A color can also hold any four numbers.
  bool HasProperty(std::string_view property) const;
  Color GetColor(std::string_view property) const;
  void SetColor(std::string_view property, Color value);
  float GetFloat(std::string_view property) const { return GetColor(property).r; }
  void SetFloat(std::string_view property, float value) { SetColor(property, {value, 0, 0, 0}); }

  struct TextureSlot {
    std::string name;
    std::shared_ptr<Texture> texture;
    Vector2 offset, scale{1, 1};  // v goes up
  };
  const TextureSlot* FindTexture(std::string_view property = MainTexture) const;  // null: never set
  TextureSlot& FindOrAddTexture(std::string_view property = MainTexture);         // adds one if there is none
  Vector2 GetTextureOffset(std::string_view property = MainTexture) const;
  void SetTextureOffset(std::string_view property, Vector2 offset) { FindOrAddTexture(property).offset = offset; }
  void ShowSprite(const String& path);  // sets its main texture; only on the main thread

  bool ReadValues(const Json& values);  // {"_Name": a number or a color}; false: one has another type

 private:
  struct Value {
    std::string name;
    Color value;
  };
  std::string_view _shader;
  Shading _shading;
  std::vector<Value> _values;
  std::vector<TextureSlot> _textures;
};
bool ReadSetting(const Json& from, Ref<Material>& to);

}  // namespace velden
