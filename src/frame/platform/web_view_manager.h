// Every way to a web page, and every way from a link into the game:
//
//   WebViewManager::Instance()->ShowPage(WebPageKind::URL_POLICY);
//   co_await WebViewManager::Instance()->ShowPageInPopup(WebPageKind::URL_MAINTENANCE, "お知らせ");
//   WebViewManager::OpenLink("varnholt-r://shop/orb");
//
// Only one page is open at a time. Asking for another does nothing, and awaiting that ends at once.
#pragma once
#include "basics/singleton.h"
#include "engine/objects/templates.h"
#include "engine/values/door.h"
#include "engine/values/enums.h"

namespace velden {

class WebPageView;

VELDEN_ENUM(WebPageKind, URL_MAINTENANCE, URL_HELP, URL_CREDIT, URL_NOTICE_LOGIN, URL_NOTICE_HOME, URL_POLICY,
            URL_POLICY_MENU, URL_COPYRIGHT, URL_TRADE_LAW, URL_FUND_SETTLEMENT, URL_PRIVACY, URL_ANNOUNCEMENT,
            URL_SUPPORT, URL_GAME_GUIDE, URL_OFFICIAL_TOP, URL_TWITTER, URL_STORE_ANDROID_GMS, URL_REVIEW,
            URL_SORVANE_WATCH, URL_SORVANE_BROADCAST, URL_HELP_AUTO_RESTART, URL_HOW_TO_PLAY_QUEST, URL_OPEN_WEBVIEW)

struct WebViewOptions {
  bool followsLinks = false;  // links into the game work, and close the page
  String parameter = "";      // the variable part of the address, for the types that have one
  String jumpText = "";       // a popup's second button, which leaves the page open
  Action<> onJump = {};
};

// Finds the action that follows a link into the game. Null: the link leads nowhere from this scene.
inline constinit Door<Action<>(Ptr<Component> owner, const String& link, bool isFromBanner)> LinkAction;

// Waits until the page has closed, or is gone with its scene. If there is no page, it ends at once. The result is
// whether the player ticked "don't show again".
class ShownWebPage : public WaitCondition {
 public:
  ShownWebPage() = default;
  explicit ShownWebPage(GameObject& page) : _page(&page) {}
  bool IsOver() override { return !_page || _page->IsDoomed(); }
  bool await_resume() const { return *isTicked; }
  Ref<bool> isTicked = New<bool>(false);

 private:
  Ptr<GameObject> _page;
};

class WebViewManager : public SingletonSceneComponent<WebViewManager> {
 public:
  VELDEN_ENUM_IN(AppCheckType, APP_TWITTER)
  static constexpr auto AppSchemeName = "varnholt-r";
  static constexpr float BaseDpi = 300;

  // Pages.
  static String AddressOf(WebPageKind type, const String& parameter = "");
  ShownWebPage ShowPage(WebPageKind type, WebViewOptions options = {});
  ShownWebPage ShowPageInPopup(WebPageKind type, const String& titleText, WebViewOptions options = {});
  void ShowInBrowser(WebPageKind type);
  bool IsPageOpen() const;
  void EnableCloseButton();  // for the maintenance page, which opens without a way out
  static bool IsAppInstalled(AppCheckType type);

  // Links.
  // Only the home screen, the shop and the disasters follow them. A link from a banner of the home screen is logged.
  static void OpenLink(const String& link, bool isFromBanner = false);
  static String LinkButtonText(const String& link);  // empty: it leads nowhere now

  void Init() override;
  void Update() override;

  String pageTemplate = "UI/WebView/Prefab/WebViewUICanvas", popupTemplate = "UI/WebView/Prefab/PopupWithWebview";

 private:
  WebPageView* Open(const String& path);  // null: the template is missing, or has no controller
  Task OpenBrowser(WebPageKind type);

  void FollowLink(const String& link, bool isFromBanner);

  Ptr<WebPageView> _openPage;
  bool _isBrowserOpening = false;
};

String InAppLinkOf(const String& path);  // "gacha" is "varnholt-r://gacha"; a whole address stays as it is

}  // namespace velden
