// The window of one popup: its texts, buttons, sounds and animation. Popup opens and closes it.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/layout.h"
#include "frame/input/input_locks.h"
#include "frame/popups/popup.h"

namespace velden {

struct PopupContent {
  String title, message;
  std::vector<String> buttons;  // in the order of PopupAnswer
  PopupOptions options;
  String bannerPath = "";
};

class PopupWindow : public Component {
 public:
  void Set(PopupContent content);
  void TakeBackKey();
  void Close();
  bool IsClosing() const { return _phase != OPEN; }
  bool IsClosed() const { return _phase == CLOSED; }

  PopupAnswer answer = PopupAnswer::NONE;
  bool closesWhenAnswered = false;

  void FirstFrame() override;
  void Update() override;
  void LateUpdate() override;

 private:
  void SetButtons();
  bool HasBanner() const { return !_content.bannerPath.IsNullOrEmpty(); }
  void LoadBanner();
  void ShowBanner(GameObject& banner, Ref<Sprite> sprite);
  void FitMessage(float bannerHeight);
  void Press(PopupAnswer pressed);
  void PressLast() { Press(static_cast<PopupAnswer>(_content.buttons.size())); }
  void PlaySounds() const;
  void ShowButtons(bool visible);
  Task ShowButtonsLater();
  Task PressLater();
  void End();

  Part<Animator> _windowAnimator{this, "_windowAnimator"};
  Part<TextElement> _titleText{this, "_titleText"}, _messageText{this, "_messageText"};
  OptionalPart<TextElement> _button1Text{this, "_button1Text"}, _button2Text{this, "_button2Text"},
      _button3Text{this, "_button3Text"};
  OptionalPart<Button> _button1{this, "_button1"}, _button2{this, "_button2"}, _button3{this, "_button3"};
  OptionalPart<GameObject> _background{this, "_bg"};
  // The window grows with its message up to this height. Longer messages scroll, on a background of their own.
  OptionalPart<LayoutElement> _messageArea{this, "_messageArea"};
  Setting<float> _messageHeight{this, "_messageHeight", 900};
  OptionalPart<Image> _scrollBackground{this, "_scrollBgImage"};
  OptionalPart<GameObject> _scroll{this, "_scrollObject"};

  PopupContent _content;
  enum : std::uint8_t { OPEN, CLOSING, CLOSED } _phase = OPEN;
  int _framesToEnd = 0;
  std::optional<InputLockPause> _lockPause;  // an error can always be answered, whatever goes on behind it
  bool _hasButtons = true;                   // they may come later, so that the message is read
  std::optional<TouchBlock> _loading;        // while its banner loads; the window opens after that
};

}  // namespace velden
