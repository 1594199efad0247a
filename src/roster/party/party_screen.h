// The base of the full screens that edit a party or pick for a tag. Each is opened as a SubScreen, stays unseen until
// it is ready, and destroys itself when it is over. Their templates begin as UI/Party/Prefab/PartyScreen.
#pragma once
#include "api/tutorial/tutorial_steps.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class PartyScreen : public ScreenController {
 public:
  Ref<bool> result = New<bool>(false);  // true: a choice was carried out

  bool IsSetup = false;

 protected:
  void BeginSetup();
  void EndSetup();

  void SetWayBack(Action<> back);  // with its sound; without one the screen is just closed
  void Close(bool isUpdated);

  static bool IsAtTutorialStep(EnumTutorialStep step);
  // Plays this guide of the current step. Each explanation that asks for a touch does the next of the `actions`.
  void StartTutorial(int guide, std::initializer_list<Action<>> actions = {});
};

}  // namespace velden
