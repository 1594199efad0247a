// Base of the parts whose animations run at the same pace at every battle speed, and stop when the battle is paused.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class SteadyPaceComponent : public Component {
 public:
  enum class PACE { STEADY, HALTED };

  void KeepPaceOf(Ptr<Animator> animator);
  void Update() override;

 private:
  void SetPace(PACE pace);

  PACE _pace = PACE::STEADY;
  std::vector<Ptr<Animator>> _animators;
};

}  // namespace velden
