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
  // Where another run's error is shown, this run fails with it, and the player's answer holds for both. A silent
  // run goes on behind the error. True: this run has failed, now or before.
  bool FailWithOthers();

  bool isParallel, showsErrors;
  bool hasFailed = false;
  Ref<ErrorPopup> errorPopup;            // that has broken it off: its own, or another run's
  std::int32_t errorCode = 0;            // of its own
  int overloadCount = 0;                 // how often it was sent again by itself, after a 504
  int sentCount = 0, finishedCount = 0;  // of its calls
  String signature = "";  // of its ordered call, until the whole answer has come: the servers don't act twice
};

}  // namespace velden
