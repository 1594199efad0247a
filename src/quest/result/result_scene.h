// A scene that shows a result over the battle's last picture, or over black. It stays covered until `Load` ends.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

class ResultScene : public VeldenBaseController {
 public:
  void Setup() override;

 protected:
  virtual Task Load() = 0;  // fetches what the screen shows, and makes it with CreateScreen
  virtual void Uncover();   // at once
  static Task CreateScreen(String path);

 private:
  Task LoadAndUncover();
};

}  // namespace velden
