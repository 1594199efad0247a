// An error shown to the player, and his answer. All runs that the error has broken off wait for that answer.
//
//   auto popup = ErrorPopup::Show(NetworkError::NoConnection());
//   co_await popup->Closed();
//   if (popup->answer == AfterError::RETRY) ...
#pragma once
#include "engine/objects/task.h"
#include "engine/values/door.h"
#include "net/network_error.h"
#include "net/run_outcome.h"

namespace velden {

struct ErrorPopup {
  static Ref<ErrorPopup> Show(const NetworkError& error);  // without a window, if the error has none
  static Ref<ErrorPopup> Current();                        // null: no error is shown
  Until Closed() const;

  AfterError answer = AfterError::NONE;
  bool isOpen = true;
  bool breaksOffCalls = false;  // the calls that are under way
};

// Opens the window that shows the error. It closes the popup when the player has answered. False: this error needs no
// window, and counts as answered.
inline constinit Door<bool(const Ref<ErrorPopup>& popup, const NetworkError& error)> OpenErrorWindow;

}  // namespace velden
