// An open web page, full screen or as a popup: the page inside its frame, and the buttons around it. WebViewManager
// opens it.
#pragma once
#include "engine/motion/animator.h"
#include "engine/platform/web_view.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/toggle.h"
#include "frame/platform/web_view_manager.h"

namespace velden {

class WebPageView : public Component {
 public:
  void OpenFull(WebPageKind type, Ref<bool> isTicked, const WebViewOptions& options);
  void OpenInPopup(WebPageKind type, const String& titleText, const WebViewOptions& options);
  void EnableCloseButton() { _closeButton->interactable = true; }
  void OnPageMessage(const String& message);
  void CloseToFollow(Action<> followLink);  // does nothing if the page doesn't follow links

  void FirstFrame() override;
  void Update() override;

 private:
  Task OpenPage();
  WebView::Margins CalculateMargins() const;
  void OnClose();
  Task CloseWithAnimation();
  void End();
  void OnBack();
  void OnJump();
  void OnLoaded();
  void OnLoadError(const String& errorText);

  OptionalPart<Canvas> _canvas{this, "_canvas"};
  Part<GameObject> _frame{this, "_frame"};
  Part<Button> _closeButton{this, "_closeButton"};
  OptionalPart<Button> _backButton{this, "_backButton"}, _jumpButton{this, "_jumpButton"};
  OptionalPart<TextElement> _jumpButtonText{this, "_jumpButtonText"}, _titleText{this, "_titleText"};
  OptionalPart<Toggle> _checkBox{this, "_checkBox"};
  OptionalPart<Animator> _animator{this, "_animator"};

  Ptr<WebView> _webView;
  String _url = "";
  Ref<bool> _isTicked;  // null: a popup
  Action<> _onJump;
  Action<> _followLink;  // when the page has gone
  bool _followsLinks = false, _isClosing = false, _isJumpButtonClicked = false;
};

}  // namespace velden
