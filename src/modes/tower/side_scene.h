// A scene beside the climb that shows one screen: black until it stands before the tower's wall. Without its data it
// leads back.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

class TowerSideScene : public VeldenBaseController {
 public:
  void Setup() override;
  void UpdateLoading() override {}  // Load ends it

 protected:
  virtual TaskOf<bool> Build() = 0;  // makes the screen. False: a call was not answered

 private:
  Task Load();
};

}  // namespace velden
