// Small helpers of the screens.
#pragma once
#include "engine/values/enums.h"

namespace velden {

enum class LogRequest_HOME_TRANSITION : std::int32_t;

struct UiUtility {
  static void HomeKpiLogTransition(LogRequest_HOME_TRANSITION homeTransition);  // only from the home screen
};

}  // namespace velden
