// The developers' menu over the running game. It opens on a long touch of the screen's upper left corner, or Ctrl+`.
// Its pages are in device_panels.cpp, passive_panels.cpp and party_skill_panel.cpp.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class DebugLongTouchObserver {
 public:
  static constexpr float SecondsToOpen = 1;
  Vector2 Origin;        // the area's lower left, in pixels
  Vector2 Size() const;  // a fifth of the screen's width and height

  bool FollowTouch();  // call it in each frame; true from when the touch has been long enough until it ends
  float DebugTriggerTimeRate() const { return _secondsTouched / SecondsToOpen; }

 private:
  float _secondsTouched = 0;
};

class DebugMenu : public Component {
 public:
  static void Install();  // for all following scenes; only in a developers' build
  static bool IsOpen();

  void Created() override;

 private:
  void Show(int page);
  Part<TabBar> _tabs{this, "_tabs"};
  Part<GameObject> _pages{this, "_pages"};
  Part<Button> _closeButton{this, "_closeButton"};
};

}  // namespace velden
