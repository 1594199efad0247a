// The base of the full screens that edit a party or pick for a tag. Each is opened as a SubScreen, stays unseen until
// it is ready, and destroys itself when it is over. Their templates begin as UI/Party/Prefab/PartyScreen.
#pragma once
#include "api/tutorial/tutorial_steps.h"
#include "frame/screens/controller.h"

namespace velden {

class PartyScreen : public VeldenBaseController {
 public:
  Action<bool> OnDestroyAction;    // true: a choice was carried out

  bool IsSetup = false;
  void UpdateLoading() override {}  // EndSetup ends it

 protected:
  void BeginSetup();
  void EndSetup();

  void PushWayBack(Action<> back);  // the back key plays its sound and calls it, once
  void Close(bool isUpdated);       // also takes its ways back off the stack

  static bool IsAtTutorialStep(EnumTutorialStep step);
  // Plays the explanations of the current step. Each that asks for a touch does the next of the `actions`.
  void StartTutorial(std::initializer_list<Action<>> actions = {});

 private:
  int _backDepth = -1;  // before its first way back
};

}  // namespace velden
