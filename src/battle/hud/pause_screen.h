// Covers the battle from the moment the app goes to the background until the player goes on. Its template is
// UI/Battle/Prefab/ScreenPause.
#pragma once
#include "engine/ui/input/button.h"

namespace velden {

class PauseScreen : public Component {
 public:
  void Init() { OnClick(_closePauseButton, &PauseScreen::OnClosePause); }
  void OpenPause();
  void ClosePause();

 private:
  void OnClosePause();

  Part<Button> _closePauseButton{this, "_closePauseButton"};
};

}  // namespace velden
