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

  // combat/units/skill_choice.h tells what the acting unit may choose.
  void OnActiveSkillSelectButtonClicked(BattleActiveSkillBase& skill);
  void OnTargetSelectButtonClicked(int targetNo);
  void OnTargetSelectButtonCanceled();
  bool GoOnAfterExplanation();  // false: no choice waits for the tutorial's explanation to end

 private:
  bool UseStoredChoice(BaseBattleUnit& unit);
  bool DrawChoice(AUTO_TYPE autoType);  // false: nobody is left to aim at
  BattleTask AwaitChoice();
  void RequestOrHold(BATTLE_PHASE next, bool isHeld);
  void SettleChoice();
  void GiveUpChoice();  // the unit loses its action

  BattleSaving& _saving;
  BATTLE_PHASE _heldPhase = BATTLE_PHASE::NONE;  // follows once the explanation has ended
  bool _isVoiceDue = false;                      // the rider's, at the first choice of an action
};

}  // namespace velden
