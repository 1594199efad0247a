// Draws lines around the figures that its camera sees, where their depth jumps.
#pragma once
#include <optional>

#include "engine/objects/fields.h"

namespace velden {

class Camera;
struct AssetSource;

// An asset, NAME.outline.json. Lengths are meters; a line begins at a jump of coefficient × distance + intercept.
struct StencilOutlineProfile {
  Color OutlineColor{0, 0, 0, 1};
  float OutlineStartCoefficient = 0.038f, OutlineStartIntercept = -0.155f, OutlineStartMin = 0.015f;
  float OutlineCoefficient = 0.045f, OutlineIntercept = -0.185f, OutlineMin = 0.03f;  // from here on it is full
  float OutlineFadeOutStart = 20, OutlineFadeOutEnd = 40;
  std::int32_t OutlineThickness = 3;  // pixels of a screen 1080 wide
  bool HasDentLines = true;           // also along creases
  float DentOutlineStart = 0.0015f, DentOutline = 0.002f, DentOutlineFadeOutStart = 2, DentOutlineFadeOutEnd = 4;

  bool operator==(const StencilOutlineProfile&) const = default;
};
void ReadAsset(const AssetSource& from, Ref<StencilOutlineProfile>& to);

// Gives the camera its OutlinePass, and a new one whenever the size or a value changes. The painter owns the pass's
// textures.
class StencilOutlineFilter : public Component {
 public:
  Setting<bool> ShowsLinesAlone{this, "OutlineDebugDisp", false};   // without the picture below them
  Setting<bool> HasStencilLines{this, "IsDispStencilLine", false};  // also draws them where figures touch the scenery
  Ref<StencilOutlineProfile> profile;

  void AddOutline();  // does nothing without a camera and a profile
  void RemoveOutline();
  static std::int32_t GetCurrentScreenWidth();
  static std::int32_t GetCurrentScreenHeight();

  void Enabled() override { AddOutline(); }
  void Update() override;
  void Disabled() override { RemoveOutline(); }

 private:
  struct Values {
    Vector2 size;
    StencilOutlineProfile profile;
    bool showsLinesAlone, hasStencilLines;
    bool operator==(const Values&) const = default;
  };
  Values CurrentValues(const Camera& camera) const;

  Ptr<Camera> _camera;
  std::optional<Values> _passValues;  // those of the pass that the camera has
};

}  // namespace velden
