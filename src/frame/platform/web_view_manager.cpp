#include "frame/platform/web_view_manager.h"

#include "engine/platform/platform.h"
#include "frame/platform/web_page_view.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(WebViewManager)

using SoundNumbers::SndSystem;

void WebViewManager::Init() {
  Platform::Current().onUnopenedPage.Add(Guard(this, [](const String& page) {
    Tell("ページを開けません",
         "ブラウザを開けませんでした。\nお手数ですが、ほかの端末で、\n下のアドレスを開いてください。\n\n" + page,
         {.isError = true});
  }));
}

ShownWebPage WebViewManager::ShowPage(WebPageKind type, WebViewOptions options) {
  if (IsPageOpen()) return {};
  WebPageView* view = Open(pageTemplate);
  if (!view) return {};
  OpenEntry& entry = OpenList::EntryOf(view->gameObject());
  entry.header = entry.footer = false;  // it covers the whole screen
  ShownWebPage page(view->gameObject());
  view->OpenFull(type, page.isTicked, options);
  return page;
}

ShownWebPage WebViewManager::ShowPageInPopup(WebPageKind type, const String& titleText, WebViewOptions options) {
  if (IsPageOpen()) return {};
  WebPageView* view = Open(popupTemplate);
  if (!view) return {};
  view->OpenInPopup(type, titleText, options);
  return ShownWebPage(view->gameObject());
}

bool WebViewManager::IsPageOpen() const { return _openPage && !_openPage->gameObject().IsDoomed(); }

WebPageView* WebViewManager::Open(const String& path) {
  GameObject* object = Templates::Create(path);
  OpenList::EntryOf(*object, OpenLayer::PAGES);
  auto* view = object->Get<WebPageView>();
  if (!view) object->Destroy();
  _openPage = view;
  return view;
}

void WebViewManager::EnableCloseButton() {
  if (_openPage) _openPage->EnableCloseButton();
}

void WebViewManager::ShowInBrowser(WebPageKind type) {
  if (!std::exchange(_isBrowserOpening, true)) StartTask(OpenBrowser(type));
}

Task WebViewManager::OpenBrowser(WebPageKind type) {
  PlaySe(SndSystem::SND_SYSTEM_CURSOR);
  while (Audio::SystemSoundPlayer()->IsSounding(SndSystem::SND_SYSTEM_CURSOR)) co_await NextFrame();
  _isBrowserOpening = false;
  Platform::Current().OpenUrl(AddressOf(type));
}

// The system hands over the links that are touched outside the app, and on its pages.
void WebViewManager::Update() {
  String link = std::exchange(Platform::Current().deepLink, nullptr);
  if (!link.IsNullOrEmpty()) FollowLink(link, /*isFromBanner=*/false);
}

String InAppLinkOf(const String& path) {
  return path.Contains("://") ? path : String(WebViewManager::AppSchemeName) + "://" + path;
}

void WebViewManager::OpenLink(const String& link, bool isFromBanner) {
  if (link.Contains("http://") || link.Contains("https://"))
    Platform::Current().OpenUrl(link);
  else
    Instance()->FollowLink(link, isFromBanner);
}

// An open page closes first. If it doesn't follow links, it stays, and so does the player.
void WebViewManager::FollowLink(const String& link, bool isFromBanner) {
  Action<> follow = LinkAction(this, link, isFromBanner);
  if (!follow) return;
  IsPageOpen() ? _openPage->CloseToFollow(follow) : follow();
}

}  // namespace velden
