// Filters over what a camera has drawn: depth of field, bloom and the outline around figures.
#pragma once
#include "engine/objects/fields.h"
#include "engine/space/material.h"

namespace velden {

struct AssetSource;

VELDEN_ENUM(DepthOfFieldKernel, SMALL, MEDIUM, LARGE, VERY_LARGE)

// Blurs what lies behind the focus. The blur begins sooner with a longer lens and a smaller f-number.
struct DepthOfFieldSettings {
  float focusDistance = 10;
  float aperture = 5.6f;
  float focalLength = 50;     // millimeters
  bool useCameraFov = false;  // uses the camera's own lens instead
  DepthOfFieldKernel kernelSize = DepthOfFieldKernel::MEDIUM;
};
bool ReadSetting(const Json& from, DepthOfFieldSettings& to);

struct DepthOfFieldModel {
  bool enabled = false;
  DepthOfFieldSettings settings;
};

struct BloomModel {  // left out where the CPU draws
  bool enabled = false;
  float intensity = 0.3f, threshold = 0.85f;
};

// An asset, NAME.postprocessing.json; all cameras that load it share it.
struct PostProcessingProfile {
  DepthOfFieldModel depthOfField;
  BloomModel bloom;
};
void ReadAsset(const AssetSource& from, Ref<PostProcessingProfile>& to);

// Lies beside a camera.
class PostProcessingBehaviour : public Component {
 public:
  Setting<String> profilePath{this, "profile"};  // the profile that a template gives it
  Ref<PostProcessingProfile> profile;
  void Created() override;
};

// Draws lines where the depth of toon surfaces jumps, before anything transparent. See Camera::outline.
struct OutlinePass {
  Ref<Material> material;       // "Hidden/StencilOutliineFilter"
  bool hasDentLine = false;     // also along creases
  bool hasStencilLine = false;  // also where figures touch the scenery
  bool showsLinesAlone = false;
};

}  // namespace velden
