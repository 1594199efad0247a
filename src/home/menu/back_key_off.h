// Switches the back key off until it ends, however that comes.
#pragma once
#include "home/menu/global_menu.h"

namespace velden {

struct BackKeyOff {
  BackKeyOff() { GlobalMenuController::Instance()->SetCheckBackKeyEnable(false); }
  BackKeyOff(const BackKeyOff&) = delete;
  ~BackKeyOff() {
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->SetCheckBackKeyEnable(true);
  }
};

}  // namespace velden
