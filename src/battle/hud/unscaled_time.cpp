#include "battle/hud/unscaled_time.h"

#include "battle/flow/battle_controller.h"

namespace velden {

void UIBattleUnscaledTimeBehaviour::SetUnscaledTimeAnimator(Ptr<Animator> animator) {
  animator->isUnscaledTime = _halting == MOVE_TYPE::DEFAULT;
  _unscaledTimeAnimatorList.push_back(animator);
}

void UIBattleUnscaledTimeBehaviour::HaltOrResume(MOVE_TYPE type) {
  _halting = type;
  for (const Ptr<Animator>& animator : _unscaledTimeAnimatorList)
    if (animator) animator->isUnscaledTime = type == MOVE_TYPE::DEFAULT;
}

void UIBattleUnscaledTimeBehaviour::Update() {
  const BattleController* battle = BattleCommon::BattleController;
  MOVE_TYPE type = battle && battle->IsPause() ? MOVE_TYPE::PAUSE : MOVE_TYPE::DEFAULT;
  if (type != _halting) HaltOrResume(type);
}

}  // namespace velden
