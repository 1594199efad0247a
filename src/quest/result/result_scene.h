// A scene that shows the battle's last picture, or black, until `Load` has ended, and then a result. A CoveredScene
// would hide the picture.
#pragma once
#include "frame/screens/screen_controller.h"

namespace velden {

class ResultScene : public ScreenController {
 public:
  void Setup() override;

 protected:
  virtual Task Load() = 0;  // fetches what the screen shows, and makes it with CreateScreen
  virtual void Uncover();   // without a fade
  Task CreateScreen(String path);

 private:
  Task LoadAndUncover();
};

}  // namespace velden
