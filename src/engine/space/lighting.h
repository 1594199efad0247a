// Directional lights, ambient light and fog.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// Shines along its z axis. A renderer uses the oldest light whose mask includes its layer. Without one, white light
// comes from beside the camera.
class Light : public Component {
 public:
  Setting<Color> color{this, "color"};
  Setting<float> intensity{this, "intensity", 1};
  Setting<std::int32_t> cullingMask{this, "cullingMask", -1};

  static const Light* For(const GameObject& object);  // null: none
  void Created() override;
  void Destroyed() override;
};

VELDEN_ENUM(AmbientMode, SKYBOX, TRILIGHT)  // SKYBOX is even and white
VELDEN_ENUM(FogMode, LINEAR = 1, EXPONENTIAL, EXPONENTIAL_SQUARED)

// Settings for all of space. They last until somebody changes them.
struct RenderSettings {
  static RenderSettings& Current();

  AmbientMode ambientMode = AmbientMode::SKYBOX;
  Color ambientSkyColor, ambientEquatorColor, ambientGroundColor;

  bool hasFog = false;
  Color fogColor;  // its alpha is the most that fog hides
  FogMode fogMode = FogMode::LINEAR;
  float fogDensity = 0, fogStartDistance = 0, fogEndDistance = 300;

  std::int32_t screenHeight = 0;  // space is drawn with at most so many rows of pixels; 0: as many as the window has
};

}  // namespace velden
