// Measures once what the device can draw, and chooses the resolution that the player begins with:
//
//   auto* checker = World::Current().Create<TerminalSpecChecker>("TerminalSpecChekcer");
//   co_await StartTask(checker->StartMeasurement());
#pragma once
#include "engine/objects/component.h"
#include "frame/define.h"

namespace velden {

class TerminalSpecChecker : public Component {
 public:
  Task StartMeasurement();
  void ReflectionResolution(float frameRate);
  void RequestKpiLogResolutionAutoSet(std::uint32_t fps);
};

}  // namespace velden
