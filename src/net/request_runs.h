// For the parts of the request pipeline: what the calls of one run share.
#pragma once
#include "engine/values/door.h"
#include "net/error_popup.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

inline constinit Door<void()> LeaveForTitle;

struct RequestRun {
  bool isParallel, showErrorDialog;
  bool hasFailed = false;
  Ref<ErrorPopup> error;       // that has broken it off: its own, or another run's
  std::int32_t errorCode = 0;  // of its own
  int overloads = 0;           // 504s after which it was sent again by itself
};

}  // namespace velden
