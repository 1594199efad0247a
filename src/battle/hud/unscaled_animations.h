// The base of the parts whose animations keep their pace at every speed of the battle, and stand still in its pause.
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
