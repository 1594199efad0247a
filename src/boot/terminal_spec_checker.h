// Measures once what the device can draw, and chooses the resolution that the player begins with:
//
//   auto* checker = World::Current().Create<TerminalSpecChecker>("TerminalSpecChekcer");
//   co_await StartTask(checker->StartMeasurement());
#pragma once
#include "engine/objects/fields.h"
#include "frame/helpers/define.h"

namespace velden {

class TerminalSpecChecker : public Component {
 public:
  Task StartMeasurement();
  void ReflectionResolution(float frameRate);  // chooses and saves the resolution for this frame rate
  void RequestKpiLogResolutionAutoSet(std::uint32_t fps);

  Setting<float> measuringTime{this, "measuringTime", 1.5f};  // seconds
};

}  // namespace velden
