// What the profiles of characters and of memory stones share: two canvases over the opener, a way back that can always
// be reached, and the buttons that page.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"

namespace velden {

// Its template is based on UI/Profile/Prefab/ProfileFrame, with its WayOut. The game's header is hidden while it is
// open.
class ProfileFrame : public ScreenController {
 public:
  Action<std::int32_t> OnProfileTurned;  // the player has paged to this index

  // Hides the footer and the close button for a picture or a story that needs the whole screen, and shows them again.
  void ShowWaysBack(bool isShown) const;

 protected:
  void OpenFrame();  // OnBackButtonClicked is called to leave it
  void CloseFrame();
  virtual void OnBackButtonClicked() = 0;
  void SetPagingInteractable(bool isInteractable) const;
  void StepIndex(std::int32_t step, std::int32_t count);  // wraps around at the ends

  std::int32_t _index = -1;  // in the list that is paged through
  Part<Button> _leftButton{this, "_leftButton"}, _rightButton{this, "_rightButton"};
  Part<GameObject> _pageButtons{this, "_charaChangeBtnBlock"};  // holds these two buttons
};

}  // namespace velden
