// The base of the full screens that edit a party or pick for a tag. Each is opened as a SubScreen, stays unseen until
// it is ready, and destroys itself when it is over. Their templates are based on UI/Party/Prefab/PartyScreen.
#pragma once
#include "api/tutorial/tutorial_steps.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class PartyScreen : public ScreenController {
 public:
  Ref<bool> result = New<bool>(false);  // true if a choice was carried out

  bool IsSetup = false;

 protected:
  void BeginSetup();
  void EndSetup();

  void SetWayBack(Action<> back);  // adds the back sound; a screen without a way back of its own just closes
  void Close(bool isUpdated);

  static bool IsAtTutorialStep(EnumTutorialStep step);
  // Plays this guide of the tutorial's current step. Each explanation that asks for a touch runs the next of the
  // `actions`.
  void StartTutorial(int guide, std::initializer_list<Action<>> actions = {});
};

}  // namespace velden
