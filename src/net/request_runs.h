// For the request pipeline: what the calls of one run share.
#pragma once
#include "engine/values/door.h"
#include "net/any_call.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"

namespace velden {

inline constinit Door<void()> LeaveForTitle;
inline constinit Door<bool()> IsTutorialBattle;  // whether the interrupted battle is the tutorial's, which begins anew

struct RequestRun {
  // If another run's error is shown, this run fails with it, and the player's answer counts for both. A silent run goes
  // on behind the error. True: this run has failed, now or before.
  bool FailWithOthers();

  bool isParallel, showsErrors;
  bool hasFailed = false;
  Ref<ErrorPopup> errorPopup;            // the one that has broken it off, its own or another run's
  std::int32_t errorCode = 0;            // of its own error
  int overloadCount = 0;                 // automatic retries after a 504
  int sentCount = 0, finishedCount = 0;  // of its calls
  String signature = "";                 // kept until the whole answer has come, so that the servers don't act twice
};

}  // namespace velden
