#include "frame/platform/web_page_view.h"

#include "engine/platform/platform.h"
#include "engine/ui/layout.h"
#include "engine/web/url.h"
#include "frame/input/input_locks.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/window_place.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(WebPageView, "WebViewController")

namespace {

template <class T>
void SetShown(const OptionalPart<T>& part, bool isShown) {
  if (part) part->gameObject().SetActive(isShown);
}

}  // namespace

void WebPageView::OpenFull(WebPageKind type, Ref<bool> isTicked, const WebViewOptions& options) {
  _url = WebViewManager::AddressOf(type, options.parameter);
  _isTicked = std::move(isTicked);
  _followsLinks = options.followsLinks;
  SetShown(_checkBox, type == WebPageKind::URL_NOTICE_LOGIN);
  SetShown(_backButton, type == WebPageKind::URL_NOTICE_LOGIN || type == WebPageKind::URL_NOTICE_HOME);
}

void WebPageView::OpenInPopup(WebPageKind type, const String& titleText, const WebViewOptions& options) {
  _url = WebViewManager::AddressOf(type, options.parameter);
  _onJump = options.onJump;
  _followsLinks = options.followsLinks;
  if (_titleText) _titleText->text = titleText;
  if (_jumpButtonText) _jumpButtonText->text = options.jumpText;
  SetShown(_jumpButton, _onJump && !options.jumpText.IsNullOrEmpty());
  if (_animator) AnimateOpening(*_animator);
  if (type == WebPageKind::URL_MAINTENANCE) {
    constexpr std::int32_t AboveEveryScene = 950;
    _closeButton->interactable = false;
    if (_canvas) _canvas->sortingOrder = AboveEveryScene;
  }
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void WebPageView::FirstFrame() {
  OpenList::EntryOf(gameObject()).back = PressesOneOf({_backButton, _closeButton});
  OnClick(_closeButton, &WebPageView::OnClose);
  if (_backButton) OnClick(_backButton, &WebPageView::OnBack);
  if (_jumpButton) OnClick(_jumpButton, &WebPageView::OnJump);
  if (_checkBox)
    _checkBox->onValueChanged.Add(Guard(this, [this](bool isOn) {
      PlaySe(Se::SND_SYSTEM_CHECKMARK);
      if (_isTicked) *_isTicked = isOn;
    }));
  StartTask(OpenPage());
}

Task WebPageView::OpenPage() {
  if (_animator) {
    _animator->isUnscaledTime = true;
    while (_animator->IsIn("In")) co_await NextFrame();
  }
  if (_isClosing) co_return;
  _webView = gameObject().NewChild("WebView")->Add<WebView>();
  _webView->gameObject().Add<LayoutElement>()->ignoreLayout = true;  // its margins place it, not the modal's column
  _webView->onMessage = [this](const String& message) { OnPageMessage(message); };
  _webView->onError = [this](const String& errorText) { OnLoadError(errorText); };
  _webView->onHttpError = [](const String& status) { Log::Warning(Format("web page: HTTP {0}", status)); };
  _webView->onLoaded = [this](const String&) { OnLoaded(); };
  _webView->AddHeader("Cache-Control", "no-cache, no-store, must-revalidate");
  _webView->AddHeader("Pragma", "no-cache");
  _webView->AddHeader("Expires", "0");
  _webView->Load(_url);
  _webView->margins = CalculateMargins();
  _webView->isVisible = true;
}

WebView::Margins WebPageView::CalculateMargins() const {
  Transform& frame = _frame->transform;
  Rect rect = frame.LocalRect();
  Vector2 low = Interface::ToScreen(frame, {rect.x, rect.y});
  Vector2 high = Interface::ToScreen(frame, {rect.x + rect.width, rect.y + rect.height});
  Vector2 screen = Interface::ScreenSize();
  float scale = Platform::Current().device.dotsPerInch / WebViewManager::BaseDpi;
  auto pixels = [scale](float distance) { return static_cast<std::int32_t>(scale * distance); };
  return {.left = pixels(low.x),
          .top = pixels(screen.y - high.y),
          .right = pixels(screen.x - high.x),
          .bottom = pixels(low.y)};
}

void WebPageView::Update() {
  if (_isClosing || !_webView) return;
  if (_backButton) _backButton->interactable = _webView->CanGoBack();
  bool isBelowError = Popup::IsErrorOpen();
  _webView->isVisible = !isBelowError;
  _webView->margins = CalculateMargins();  // the window may have another size now
}

void WebPageView::CloseToFollow(Action<> followLink) {
  if (!_followsLinks || _isClosing) return;
  _followLink = std::move(followLink);
  OnClose();
}

void WebPageView::OnClose() {
  if (std::exchange(_isClosing, true)) return;
  if (_webView) _webView->isVisible = false;
  if (!_isJumpButtonClicked || !_followLink) PlaySe(Se::SND_SYSTEM_CANCEL);  // a jump has played its own sound
  if (!_animator) return End();
  _animator->SetTrigger("Out");
  StartTask(CloseWithAnimation());
}

Task WebPageView::CloseWithAnimation() {
  TouchBlock block;  // once out of sight, the window takes no touches itself
  while (!_animator->IsIn("Wait")) co_await NextFrame();
  End();
}

void WebPageView::End() {
  if (_followLink) _followLink();
  gameObject().Destroy();
}

void WebPageView::OnBack() {
  if (!_webView || !_webView->CanGoBack()) return;
  PlaySe(Se::SND_SYSTEM_CANCEL);
  _webView->GoBack();
}

void WebPageView::OnJump() {
  if (_isClosing) return;
  _isJumpButtonClicked = true;
  if (!_onJump) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _onJump();
}

void WebPageView::OnLoaded() {
  if (!_animator && _webView->Progress() == 100) PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
}

void WebPageView::OnLoadError(const String& errorText) {
  if (errorText.Contains("Code=-999")) return;  // broken off by the next page
  Tell("読み込みエラー",
       "ページ読み込み時に、\n通信エラーが発生しました。\n\n通信状況をご確認の上、\n再度お試しください。",
       {.isError = true});
}

void WebPageView::OnPageMessage(const String& message) {
  String page = UnescapeUrl(message.Replace("jumpto:", ""));
  bool isPage = page.StartsWith("https://") || page.StartsWith("http://");
  if (message.Contains("jumpto") && isPage) Platform::Current().OpenUrl(EscapeUrl(page));
}

}  // namespace velden
