// On the root of a stage: its fog, and the color of its lights.
#pragma once
#include "engine/space/lighting.h"
#include "models/assembly/stage_model_factory.h"

namespace velden {

struct LightHandle;

class StageFogSetting : public Component {
 public:
  Setting<bool> HasFog{this, "isFog", false};
  Setting<Color> FogColor{this, "fogColor", Color{0, 0, 0, 0}};  // its alpha is the fog's greatest opacity
  Setting<float> Density{this, "density", 0};
  Setting<float> StartDistance{this, "startDistance", -150}, EndDistance{this, "endDistance", 750};
  Setting<FogMode> Mode{this, "mode", FogMode::LINEAR};

  void Apply() const;  // sets them for all of space; they stay when the stage has gone
};

class StageLightSetting : public Component {
 public:
  Setting<Color> color{this, "col"};

  void MakeLights(StageModelKind modelType);
  void DestroyLights();
  void Destroyed() override { DestroyLights(); }

 private:
  std::vector<Ref<LightHandle>> _lights;
};

}  // namespace velden
