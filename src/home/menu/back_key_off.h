// What a task takes from the back key until it ends, however that comes.
#pragma once
#include "home/menu/global_menu.h"

namespace velden {

struct BackKeyOff {  // everything
  BackKeyOff() { Enable(false); }
  BackKeyOff(const BackKeyOff&) = delete;
  ~BackKeyOff() { Enable(true); }

 private:
  static void Enable(bool isEnabled) {
    if (GlobalMenuController::CheckInstance()) GlobalMenuController::Instance()->SetCheckBackKeyEnable(isEnabled);
  }
};

// Only the way out of the scene: the key closes the windows of a show, but between two of them nobody takes it.
struct StayInScene {
  StayInScene();
  StayInScene(const StayInScene&) = delete;
  ~StayInScene();
};

}  // namespace velden
