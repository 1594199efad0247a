// A unit's skill and its target: stored, drawn, or chosen by hand.
#pragma once
#include "battle/flow/saving.h"

namespace velden {

class BattleChoice : public BattlePart {
 public:
  BattleChoice(BattleCourse& course, BattleSaving& saving) : BattlePart(course), _saving(saving) {}

  BattleTask BeginChoice();
  BattleTask ChooseAutomatically();
  BattleTask ChooseSkillByHand();
  BattleTask ChooseTargetByHand();
  BattleTask EndChoice();

  // What the acting unit may choose is in combat/units/skill_choice.h.
  void OnActiveSkillSelectButtonClicked(BattleActiveSkillBase& skill);
  void OnTargetSelectButtonClicked(int targetNo);
  void OnTargetSelectButtonCanceled();
  bool GoOnAfterExplanation();  // false: no choice was waiting for the tutorial's explanation

 private:
  bool UseStoredChoice(BaseBattleUnit& unit);
  bool DrawChoice(AUTO_TYPE autoType);  // false: nobody is left to aim at
  BattleTask AwaitChoice();
  void RequestOrHold(BATTLE_PHASE next, bool isHeld);
  void SettleChoice();
  void GiveUpChoice();  // the unit loses its action

  BattleSaving& _saving;
  BATTLE_PHASE _heldPhase = BATTLE_PHASE::NONE;  // begins once the explanation has ended
  bool _isVoiceDue = false;                      // the rider speaks at an action's first choice
};

}  // namespace velden
