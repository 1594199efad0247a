// Every way to a web page: inside the app, or in the device's browser.
#pragma once
#include "engine/values/enums.h"
#include "frame/singleton.h"

namespace velden {

VELDEN_ENUM(WebViewManager_URLType, URL_MAINTENANCE, URL_HELP, URL_CREDIT, URL_NOTICE_LOGIN, URL_NOTICE_HOME,
            URL_POLICY, URL_POLICY_MENU, URL_COPYRIGHT, URL_SCTL, URL_FUND_SETTLEMENT, URL_PRIVACY, URL_NOTICE_SP,
            URL_SUPPORT, URL_GAME_GUIDE, URL_OFFICIAL_TOP, URL_TWITTER, URL_STORE_ANDROID_GMS, URL_REVIEW,
            URL_SORVANE_WATCH, URL_SORVANE_BROADCAST, URL_HELP_AUTO_RESTART, URL_HOW_TO_PLAY_QUEST, URL_OPEN_WEBVIEW)

class WebViewManager : public SingletonSceneComponent<WebViewManager> {
 public:
  using URLType = WebViewManager_URLType;
  void RequestBrowser(URLType type);
  void RequestWebView(URLType type, Action<> OpenedCallback = {}, Action<> ClosedCallback = {},
                      bool isEnableURLScheme = false, const String& urlAddParam = "");
  bool IsWebViewOpen() const { return _isWebViewOpen; }
  bool _isWebViewOpen = false;

  bool IsSkipPerformanceJump = false;  // a link led straight to a quest: no notices on the way
};

}  // namespace velden
