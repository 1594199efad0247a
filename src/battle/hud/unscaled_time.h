// The base of the parts whose animations keep their pace at every speed of the battle, and stand still in its pause.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class UIBattleUnscaledTimeBehaviour : public Component {
 public:
  enum class MOVE_TYPE { DEFAULT, PAUSE };

  void SetUnscaledTimeAnimator(Ptr<Animator> animator);
  void Update() override;

 private:
  void HaltOrResume(MOVE_TYPE type);

  MOVE_TYPE _halting = MOVE_TYPE::DEFAULT;
  std::vector<Ptr<Animator>> _unscaledTimeAnimatorList;
};

}  // namespace velden
