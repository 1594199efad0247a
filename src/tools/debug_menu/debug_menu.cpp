#include "tools/debug_menu/debug_menu.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_dispatcher.h"
#include "launch/launcher.h"

namespace velden {

VELDEN_COMPONENT(DebugMenu)

Vector2 DebugLongTouchObserver::Size() const { return Interface::ScreenSize() * 0.2f; }

bool DebugLongTouchObserver::FollowTouch() {
  const FrameInput& input = Input::ThisFrame();
  if (input.keyboard.IsHeld(Keyboard::CONTROL) && input.keyboard.IsHeld('`')) return true;
  bool isInside = false;
  for (const Touch& touch : input.touches) {
    Vector2 at = Vector2{touch.x, touch.y} - Origin;
    bool isDown = touch.phase != TouchPhase::ENDED && touch.phase != TouchPhase::CANCELED;
    isInside |= isDown && at.x > 0 && at.y > 0 && at.x < Size().x && at.y < Size().y;
  }
  _secondsTouched = isInside ? _secondsTouched + World::Current().unscaledDeltaTime : 0;
  return _secondsTouched > SecondsToOpen;
}

class DebugMenuOpener : public Component {
 public:
  void Update() override {
    _observer.Origin = {0, Interface::ScreenSize().y * 0.8f};
    bool isAsked = _observer.FollowTouch();
    if (isAsked && !std::exchange(_wasAsked, isAsked) && !menu)
      menu = Templates::Create("UI/Developer/Debug/Menu", &gameObject());
    _wasAsked = isAsked;
  }
  Ptr<GameObject> menu;

 private:
  DebugLongTouchObserver _observer;
  bool _wasAsked = false;
};
VELDEN_COMPONENT(DebugMenuOpener)

static constinit Global<Ptr<DebugMenuOpener>> debugMenuOpener;

void DebugMenu::Install() {
  if (!Launcher::state->hasDebugTools || *debugMenuOpener) return;
  *debugMenuOpener = World::Current().Create<DebugMenuOpener>("DebugMenu");
  (*debugMenuOpener)->gameObject().KeepAcrossScenes();
}

bool DebugMenu::IsOpen() { return *debugMenuOpener && (*debugMenuOpener)->menu; }

void DebugMenu::Created() {
  _tabs->onSelected.Add(Guard(this, [this](int page) { Show(page); }));
  OnClick(_closeButton, [this] { gameObject().Destroy(); });
  Show(0);
}

void DebugMenu::Show(int page) {
  for (int i = 0; i < _pages->ChildCount(); ++i) _pages->Child(i)->SetActive(i == page);
}

}  // namespace velden
