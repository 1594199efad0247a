// The camera of one talk position.
// TODO: film the model that stands there into a texture, by the profiler's presets.
#pragma once
#include "talk/player/talk_script_profiler.h"
#include "talk/player/talk_script_variables.h"

namespace velden {

class Texture;

class TalkScriptCameraController : public Component {
 public:
  std::shared_ptr<Texture> GetRenderTexture() { return nullptr; }
  Ref<TalkScriptProfiler> Profiler;
  TalkScriptVariables::CAMERA_TYPE CameraType{};
};

}  // namespace velden
