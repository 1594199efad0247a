// Writes its values into a list of materials every frame; an animation of its object moves the values.
#pragma once
#include "engine/objects/fields.h"
#include "engine/space/material.h"

namespace velden {

class MaterialAnimation : public Component {
 public:
  VELDEN_ENUM_IN(SHADER_TYPE, NEW_TOON_SHADER, ADD, NEW_TOON_SHADER_EXTEND)
  std::vector<Ref<Material>> materials;
  Setting<Vector2> uvNormal{this, "uvNormal"}, uvExtend{this, "uvExtend"};
  Setting<float> intensity{this, "intensity", 1};
  Setting<Color> color{this, "color"};

  // Only for NEW_TOON_SHADER.
  static constexpr Color Black{0, 0, 0, 1};
  Setting<Color> FirstShadeColor{this, "FirstShadeColor", Black};
  Setting<float> FirstShaderIntensity{this, "FirstShaderIntensity", 0};
  Setting<Color> ColorMaskR{this, "ColorMaskR", Black}, ColorMaskG{this, "ColorMaskG", Black};
  Setting<float> FirstShadeColorStep{this, "FirstShadeColorStep", 0.5f};
  Setting<float> FirstShadeColorFeather{this, "FirstShadeColorFeather", 0.02f};
  Setting<Color> RimLightColor{this, "RimLightColor", Black};
  Setting<float> RimLightPower{this, "RimLightPower", 1}, RimLightInsideMask{this, "RimLightInsideMask", 0.75f};
  Setting<Color> AngelRingColor{this, "AngelRingColor", Black};
  Setting<float> AROffsetU{this, "AROffsetU", 0}, AROffsetV{this, "AROffsetV", 0};

  SHADER_TYPE shaderType() const { return _shaderType; }
  void SetShaderType(SHADER_TYPE type);  // NEW_TOON_SHADER also reads the toon values of the first material
  void ReadToonValues(const Ref<Material>& material);
  void WriteToonValues(const Ref<Material>& material) const;

  void Update() override;

 private:
  Setting<SHADER_TYPE> _shaderType{this, "_shaderType", SHADER_TYPE::NEW_TOON_SHADER};
};

// One color variant of a monster: its materials' "_ColorMaskColor_R" and "_ColorMaskColor_G".
struct MonsterColors {
  Color colorOfRedMask, colorOfGreenMask;
};
bool ReadSetting(const Json& from, MonsterColors& to);

// A mesh that a model's state switches on or off.
struct MeshSwitch {
  bool isActive = false;
  String name;
};
bool ReadSetting(const Json& from, MeshSwitch& to);

}  // namespace velden
