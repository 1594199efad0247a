// How much the device is asked to do: the frames in a second, and the resolution in which battles and characters are
// drawn.
#pragma once
#include <array>

#include "engine/objects/world.h"
#include "engine/values/enums.h"
#include "frame/define.h"

namespace velden {

VELDEN_ENUM(EcoPerforManceManager_FrameRateQuality, NONE = -1, LOW = 0, MIDDLE, MIDDLE_HIGH, HIGH, NUM)

struct EcoPerformanceState {
  EcoPerforManceManager_FrameRateQuality FrameRate = EcoPerforManceManager_FrameRateQuality::MIDDLE;
  EcoPerforManceManager_FrameRateQuality BeforeFrameRate = EcoPerforManceManager_FrameRateQuality::MIDDLE;
  EcoPerforManceManager_FrameRateQuality SavedFrameRate =
      EcoPerforManceManager_FrameRateQuality::MIDDLE;  // the player's
  Common_Define_ScreenResolution ScreenResolutionType = Common_Define_ScreenResolution::MIDDLE;
};

struct EcoPerforManceManager {
  using FrameRateQuality = EcoPerforManceManager_FrameRateQuality;
  static constexpr std::array FrameRateValue{20, 30, 45, 60};
  static void SetFrameRate(FrameRateQuality frameRate, bool isSave, bool isSaveBefore) {
    World::Current().targetFrameRate = FrameRateValue[static_cast<std::size_t>(frameRate)];
    state->FrameRate = frameRate;
    if (isSaveBefore) state->BeforeFrameRate = frameRate;
    if (isSave) state->SavedFrameRate = frameRate;
  }
  static void SetSavedFrameRate() { SetFrameRate(state->SavedFrameRate, true, true); }

  static inline constinit Global<EcoPerformanceState> state;
  static std::int32_t ScreenResolutionHeight() {
    return Common::Define::SCREEN_HEIGHT[static_cast<std::size_t>(state->ScreenResolutionType)];
  }
};

}  // namespace velden
