// What the results of a raid share: the dragon behind their pages, and the OK button that the back key presses too.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/screens/controller.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class Staging;
struct MasterTavrinCategoryRecord;

class RaidResultScreen : public VeldenBaseController {
 public:
  RaidResultScreen();
  ~RaidResultScreen() override;

 protected:
  void Begin();
  void ShowDragon(const Ref<MasterTavrinCategoryRecord>& dragon);  // null: none
  void AwaitOk();                                                  // once for each page
  virtual Task OnOkButtonClicked() = 0;

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<Button> _okButton{this, "_okButton"};
  Layout<Staging> _staging{this, "_staging"};
  Layout<GameObject> _dragon{this, "Dragon"};

 private:
  Layout<AtlasImage> _dragonImage{this, "_dragonImage"};
  LatestSprite _dragonSprite;
};

}  // namespace velden
