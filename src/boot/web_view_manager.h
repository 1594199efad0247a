// Every way to a web page, and every way from a link into the game:
//
//   WebViewManager::Instance()->RequestWebView(WebViewManager::URLType::URL_POLICY);
//   WebViewManager::Instance()->RequestWebView_Popup(WebViewManager::URLType::URL_MAINTENANCE, "お知らせ",
//                                                    {.closedCallback = Guard(this, [this] { ToEnd(); })});
//   WebViewManager::RequestURLSchemeInApplication("varnholt-r://shop/orb");
//
// One page is open at a time: asking for another one then does nothing, and calls nothing back.
#pragma once
#include "engine/objects/templates.h"
#include "engine/values/enums.h"
#include "frame/scenes/singleton.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;
enum class EnumQuestListTabType : std::int32_t;
enum class EnumShopCategory : std::int32_t;
enum class ExSceneManager_EX_PARAM : std::int32_t;
enum class LogRequest_HOME_TRANSITION : std::int32_t;
enum class ShopCommon_SHOP_MODE : std::int32_t;
class WebViewController;

VELDEN_ENUM(WebViewManager_URLType, URL_MAINTENANCE, URL_HELP, URL_CREDIT, URL_NOTICE_LOGIN, URL_NOTICE_HOME,
            URL_POLICY, URL_POLICY_MENU, URL_COPYRIGHT, URL_SCTL, URL_FUND_SETTLEMENT, URL_PRIVACY, URL_NOTICE_SP,
            URL_SUPPORT, URL_GAME_GUIDE, URL_OFFICIAL_TOP, URL_TWITTER, URL_STORE_ANDROID_GMS, URL_REVIEW,
            URL_SORVANE_WATCH, URL_SORVANE_BROADCAST, URL_HELP_AUTO_RESTART, URL_HOW_TO_PLAY_QUEST, URL_OPEN_WEBVIEW)
VELDEN_ENUM(WebViewManager_SchemeJumpType, JUMP_NONE, JUMP_QUEST, JUMP_SHOP, JUMP_GACHA, JUMP_BATTLEARENA,
            JUMP_DODEVODIDIVADISASTER, JUMP_EX_QUEST_SCENE, JUMP_TOWER)
VELDEN_ENUM(WebViewManager_AppCheckType, APP_TWITTER)

struct WebViewOptions {
  Action<> openedCallback = {}, closedCallback = {};
  bool isEnableURLScheme = false;  // a link into the game closes the page and is followed
  String urlAddParam = "";         // the variable part of the address, for the types that have one
  String jumpText = "";            // of a popup: its second button, which leaves the page open
  Action<> jumpCallback = {};
};

class WebViewManager : public SingletonSceneComponent<WebViewManager> {
 public:
  using URLType = WebViewManager_URLType;
  using SchemeJumpType = WebViewManager_SchemeJumpType;
  using AppCheckType = WebViewManager_AppCheckType;
  static constexpr const char *APP_SCHEME_NAME = "varnholt-r", *ALL_SHOP_ID = "all_shop_id", *NO_LABEL = "なし",
                              *NO_QUEST = "クエストID";
  static constexpr float BASE_DPI = 300;

  // Pages.
  static String getURL(URLType type, const String& parameter = "");
  void RequestWebView(URLType type, WebViewOptions options = {});
  void RequestWebView_Popup(URLType type, const String& titleText, WebViewOptions options = {});
  void RequestBrowser(URLType type);
  bool IsWebViewOpen() const { return _isWebViewOpen; }
  bool GetCheckBoxFlag() const { return _checkBoxFlag; }  // "don't show again" of the last full-screen page
  void EnableCloseButton();                               // the maintenance page opens without a way out
  static bool IsAppExist(AppCheckType type);

  // Links.
  static void RequestURLSchemeInApplication(const String& link);
  void RequestURLSchemeDirect(const String& link);
  void RequestURLSchemeJump() { RequestURLSchemeJumpDelay(SchemeJumpResult); }
  void RequestURLSchemeJumpDelay(SchemeJumpType type);
  static String GetJumpButtonNameFromURLSchemePath(const String& link);  // empty: it leads nowhere now

  // What a link asks its scene to open. That scene reads and resets these.
  SchemeJumpType SchemeJumpResult = SchemeJumpType::JUMP_NONE;
  String SchemeJumpGachaID = "";
  void SetForceJumbGachaID(const String& gachaId) { SchemeJumpGachaID = gachaId; }
  void ResetSchemeJumpGachaID() { SchemeJumpGachaID = ""; }
  EnumQuestCategory SchemeJumpQuestCategory{};
  EnumQuestListTabType SchemeJumpQuestListTabType{};
  String SchemeJumpQuestNodeID = "", SchemeJumpQuestID = "";
  bool IsSchemeJumpQuest = false;
  void ResetSchemeJumpQuestParam();
  ShopCommon_SHOP_MODE SchemeJumpShopMode{};
  EnumShopCategory SchemeJumpShopCategory{};
  String SchemeJumpShopID = ALL_SHOP_ID, SchemeJumpShopLabelID = NO_LABEL;
  bool IsBannerClicked = false;        // the link comes from a banner of the home screen, which is logged
  bool IsSkipPerformanceJump = false;  // a link led straight to a quest: no notices on the way

  void Init() override;
  void Update() override;
  bool _isWebViewOpen = false;

  String pageTemplate = "UI/WebView/Prefab/WebViewUICanvas", popupTemplate = "UI/WebView/Prefab/PopupWithWebview";

 private:
  WebViewController* Open(const String& path);  // null: the template is missing, or has no controller
  void OnClosed(const Action<>& closedCallback);
  Task OpenBrowser(URLType type);

  void CheckDeepLink();
  void RecieveScheme(const String& link);
  void ReadLink(const String& host, const String& path, const String& query);
  void ReadShopLink(const String& path, const String& query);
  void ReadQuestLink(const String& path, const String& query);
  void ReadQuestIds(const String& query);
  void JumpTo(const char* scene, Action<> fadeOutEndEvent = {});
  void OpenShop();
  void ResetShopJump();
  void LogBanner(LogRequest_HOME_TRANSITION banner);

  Ptr<WebViewController> _webView;
  ExSceneManager_EX_PARAM _exSceneJumpParam{};
  bool _checkBoxFlag = false, _isBrowserRequest = false, _checkSchemeFlag = false;
  bool _isURLSchemeNotified = false;  // a link is being followed
};

}  // namespace velden
