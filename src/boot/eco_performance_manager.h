// How much the device is asked to do: the resolution in which battles and characters are drawn.
#pragma once
#include "engine/objects/world.h"
#include "frame/define.h"

namespace velden {

struct EcoPerformanceState {
  Common_Define_ScreenResolution ScreenResolutionType = Common_Define_ScreenResolution::MIDDLE;
};

struct EcoPerforManceManager {
  static inline constinit Global<EcoPerformanceState> state;
  static std::int32_t ScreenResolutionHeight() {
    return Common::Define::SCREEN_HEIGHT[static_cast<std::size_t>(state->ScreenResolutionType)];
  }
};

}  // namespace velden
