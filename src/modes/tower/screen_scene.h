// A scene beside the climb that shows a single screen in front of the tower's wall. If a call fails, it leads back.
#pragma once
#include "frame/scenes/covered_scene.h"

namespace velden {

class TowerScreenScene : public CoveredScene {
 public:
  TowerScreenScene() : CoveredScene({}) {}

 protected:
  virtual TaskOf<bool> Build() = 0;  // makes the screen. False: a call was not answered

 private:
  Task Load() override;
};

}  // namespace velden
