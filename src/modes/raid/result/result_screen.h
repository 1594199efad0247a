// What the results of a raid share: the dragon behind their pages, and the OK button that the back key presses too.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class Staging;
struct MasterTavrinCategoryRecord;

class RaidResultScreen : public ScreenController {
 public:
  RaidResultScreen();
  ~RaidResultScreen() override;

 protected:
  void BindOk();
  void ShowDragon(const Ref<MasterTavrinCategoryRecord>& dragon);  // null: none
  void EnableOk();                                                 // once for each page
  virtual Task OnOkButtonClicked() = 0;

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<Button> _okButton{this, "_okButton"};
  Part<Staging> _staging{this, "_staging"};
  Part<GameObject> _dragon{this, "Dragon"};

 private:
  Part<AtlasImage> _dragonImage{this, "_dragonImage"};
  LatestSprite _dragonSprite;
};

}  // namespace velden
