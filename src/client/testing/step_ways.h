// For roads that raise a rider or a tavrin on the screen of steps, by touches:
//
//   TouchStep(35);
//   Raise("強化する");
#pragma once
#include "client/testing/buildup_ways.h"

namespace velden {

class StepWays : public BuildupWays {
 protected:
  void WaitForSteps();
  void TouchStep(std::uint32_t level);  // scrolls to the row that reaches this level, cap or ceiling
  // Touches the button, confirms, and closes all windows that follow. Gives their texts.
  std::vector<std::string> Raise(const char* decideButton);
};

}  // namespace velden
