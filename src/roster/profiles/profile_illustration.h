// The whole picture of a rare rider, over his profile: it can be dragged, put back, and shown without any buttons.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/input/touch_operation.h"

namespace velden {

class ProfileIllustration : public Component {
 public:
  static constexpr std::uint32_t RiderIllustRarity = 5;
  Action<bool> OnShown;  // called when it opens and closes

  void Offer(const String& path, std::uint32_t rarity);  // the button appears once there is a picture
  void HideButton();
  void Forget();  // the next rider has another picture

  void Created() override;

 private:
  Task LoadPicture(String path);
  void OnClickedIllustButton();
  void ResetPicture() const;
  void ShowButtons() const;
  void OnClickedResetButton();
  void HideButtons();
  void OnClickedIllustCloseButton() const;

  Part<GameObject> _illustBlock{this, "_illustBlock"}, _underButtonBlock{this, "_underButtonBlock"};
  Part<Image> _illustImage{this, "_illustImage"};
  Part<TouchOperation> _pictureTouch{this, "_touchImageOpe"};
  Part<Button> _illustButton{this, "_illustButton"}, _showButtonsButton{this, "_illustCancelButton"};
  Part<Button> _hideButtonsButton{this, "_uiInvisibleBtn"}, _pictureResetButton{this, "_posResetBtn"};
  Part<Button> _closeButton{this, "_closeButton"};
  Setting<Vector3> _illustDefaultPos{this, "_illustDefaultPos"};
  Setting<Vector2> _illustDefaultSize{this, "_illustDefaultSize", {1024, 1024}};
  StartedTask _loading;
};

}  // namespace velden
