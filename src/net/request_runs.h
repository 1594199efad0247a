// For the parts of the request pipeline: what the calls of one run share.
#pragma once
#include "engine/values/door.h"
#include "net/any_call.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"

namespace velden {

inline constinit Door<void()> LeaveForTitle;
inline constinit Door<bool()> IsTutorialBattle;  // the interrupted one: it can't be given up, and begins anew

struct RequestRun {
  // By another run's error, whose answer then holds for this one, too. A silent run goes on behind it.
  bool BreakOffWithOthers();  // true: it has failed

  bool isParallel, showsErrors;
  bool hasFailed = false;
  Ref<ErrorPopup> error;       // that has broken it off: its own, or another run's
  std::int32_t errorCode = 0;  // of its own
  int overloads = 0;           // 504s after which it was sent again by itself
  int sent = 0, applied = 0;   // of its calls
  String signature = "";       // of its ordered call, until the whole answer has come: the servers don't act twice
};

}  // namespace velden
