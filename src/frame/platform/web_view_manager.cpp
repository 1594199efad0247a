#include "frame/platform/web_view_manager.h"

#include "engine/platform/platform.h"
#include "frame/platform/web_view_controller.h"
#include "frame/screens/open_list.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(WebViewManager)

using AudioRequestDef::SndSystem;

void WebViewManager::RequestWebView(URLType type, WebViewOptions options) {
  if (_isWebViewOpen) return;
  _checkBoxFlag = false;
  auto closed = Guard(this, [this, closedCallback = options.closedCallback] {
    PlaySe(SndSystem::SND_SYSTEM_CANCEL);
    OnClosed(closedCallback);
  });
  auto checked = Guard(this, [this](bool isOn) {
    PlaySe(SndSystem::SND_SYSTEM_CHECKMARK);
    _checkBoxFlag = isOn;
  });
  WebViewController* view = Open(pageTemplate);
  if (!view) return closed();
  view->SetupWebView(type, closed, checked, options.isEnableURLScheme, options.urlAddParam);
  if (options.openedCallback) options.openedCallback();
}

void WebViewManager::RequestWebView_Popup(URLType type, const String& titleText, WebViewOptions options) {
  if (_isWebViewOpen) return;
  Action<> jumped;
  if (options.jumpCallback)
    jumped = [jumpCallback = options.jumpCallback] {
      PlaySe(SndSystem::SND_SYSTEM_CURSOR);
      jumpCallback();
    };
  auto closed = Guard(this, [this, closedCallback = options.closedCallback] { OnClosed(closedCallback); });
  WebViewController* view = Open(popupTemplate);
  if (!view) return closed();
  view->SetupWebView_Popup(type, titleText, closed, jumped, options.jumpText, options.isEnableURLScheme,
                           options.urlAddParam);
  if (options.openedCallback) options.openedCallback();
}

WebViewController* WebViewManager::Open(const String& path) {
  _isWebViewOpen = true;
  GameObject* object = Templates::Create(path);
  OpenList::Of(*object, OpenLayer::PAGES);
  auto* view = object->Get<WebViewController>();
  if (!view) object->Destroy();
  _webView = view;
  return view;
}

void WebViewManager::OnClosed(const Action<>& closedCallback) {
  _isWebViewOpen = false;
  if (closedCallback) closedCallback();
}

void WebViewManager::EnableCloseButton() {
  if (_webView) _webView->EnableCloseButton();
}

void WebViewManager::RequestBrowser(URLType type) {
  if (!std::exchange(_isBrowserRequest, true)) StartTask(OpenBrowser(type));
}

Task WebViewManager::OpenBrowser(URLType type) {
  PlaySe(SndSystem::SND_SYSTEM_CURSOR);
  while (AudioCommonSystem::GetSeSystemRequest()->CheckRequest(SndSystem::SND_SYSTEM_CURSOR)) co_await NextFrame();
  _isBrowserRequest = false;
  Platform::Current().OpenUrl(getURL(type));
}

void WebViewManager::Init() {
  // An open page goes with its scene.
  World::Current().onActiveSceneChanged.Add(
      Guard(this, [this](const Scene&, const Scene&) { _isWebViewOpen = false; }));
}

// The system hands over the links that are touched outside the app, and on its pages.
void WebViewManager::Update() {
  String link = std::exchange(Platform::Current().deepLink, nullptr);
  if (!link.IsNullOrEmpty()) FollowLink(link, /*isFromBanner=*/false);
}

String InAppLinkOf(const String& path) {
  return path.Contains("://") ? path : String(WebViewManager::APP_SCHEME_NAME) + "://" + path;
}

void WebViewManager::RequestURLSchemeInApplication(const String& link, bool isFromBanner) {
  if (link.Contains("http://") || link.Contains("https://"))
    Platform::Current().OpenUrl(link);
  else
    Instance()->FollowLink(link, isFromBanner);
}

// An open page closes first, if it lets links through at all.
void WebViewManager::FollowLink(const String& link, bool isFromBanner) {
  Action<> follow = WayOfLink(this, link, isFromBanner);
  if (!follow) return;
  if (!_isWebViewOpen)
    follow();
  else if (_webView)
    _webView->CloseFor(follow);
}

}  // namespace velden
