// For the parts of the request pipeline: what the calls of one run share.
#pragma once
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

struct RequestRun {
  bool isParallel, showErrorDialog;
  bool hasFailed = false;  // for good, while IsNetworkError is forgotten when another run starts
};

}  // namespace velden
