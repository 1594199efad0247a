// A scene that shows a result over the battle's last picture, or over black, until `Load` has ended. No CoveredScene:
// that would hide the picture.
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
