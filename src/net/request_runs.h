// For the parts of the request pipeline: what the calls of one run share.
#pragma once
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

struct RequestRun {
  bool isParallel, showErrorDialog;
  bool hasFailed = false;  // stays set, unlike IsNetworkError, which the next run clears
};

}  // namespace velden
