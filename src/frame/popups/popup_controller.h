// The window of one popup: its texts, buttons, sounds and animation. Popup opens and closes it.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/layout.h"
#include "frame/popups/popup.h"

namespace velden {

class PopupController : public Component {
 public:
  static constexpr std::int32_t NO_PLAY = -1;
  void SetOk(String popTitle, String popMessage, Action<> okFunc, const PopupOptions& options,
             Action<> listRemoveAction);
  void SetYesNo(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc, const PopupOptions& options,
                Action<> listRemoveAction);
  void SetYesNoCancel(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc, Action<> cancelFunc,
                      const PopupOptions& options, Action<> listRemoveAction);
  void SetContentRelease(String popTitle, String popMessage, String bannerPath, Action<> yesFunc, Action<> noFunc,
                         const PopupOptions& options, Action<> listRemoveAction);
  void ClosePopup(Action<> destroyAction = {});

  void FirstFrame() override;
  void Update() override;
  void LateUpdate() override;

 private:
  struct Choice {
    String text;
    Action<> func;
  };
  void Fill(String popTitle, String popMessage, std::vector<Choice> choices, const PopupOptions& options,
            Action<> listRemoveAction);
  void ShowBanner(GameObject& banner, Ref<Sprite> sprite);
  void FitMessage(float bannerHeight);
  void Answer(Action<> func);
  void PlaySounds() const;
  bool HearsBackKey() const;
  void ShowButtons(bool visible);
  Task ShowButtonsLater();
  Task WaitClosed(Action<> destroyAction);
  Task DestroyAfter(int frames);

  Layout<Animator> _windowAnimator{this, "_windowAnimator"};
  Layout<TextElement> _titleText{this, "_titleText"}, _messageText{this, "_messageText"};
  Optional<TextElement> _button1Text{this, "_button1Text"}, _button2Text{this, "_button2Text"},
      _button3Text{this, "_button3Text"};
  Optional<Button> _button1{this, "_button1"}, _button2{this, "_button2"}, _button3{this, "_button3"};
  Optional<GameObject> _bg{this, "_bg"};
  // The window grows with its message up to here; then the message scrolls, before a background of its own.
  Optional<LayoutElement> _messageArea{this, "_messageArea"};
  Setting<float> _messageHeight{this, "_messageHeight", 900};
  Optional<Image> _scrollBgImage{this, "_scrollBgImage"};
  Optional<GameObject> _scrollObject{this, "_scrollObject"};

  PopupOptions _options;
  Action<> _closeAction, _listRemoveAction;
  bool _isClose = false;
  bool _isLoadingSprite = false;  // it opens when its banner is there
};

}  // namespace velden
