// Where each kind of page lies.
#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "engine/platform/platform.h"
#include "engine/web/url.h"
#include "frame/platform/web_view_manager.h"
#include "net/connection.h"
#include "net/settings.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

struct WebPageSettings {  // pages on other hosts; in the sandbox some lie beside our own
  static constexpr auto File = "settings/web_pages.json";
  String support, gameGuide, officialTop, socialPage, servicesPage, liveWatch, liveBroadcast;
};

String SupportForm() {
  String page = SettingsOf<WebPageSettings>().support;
  const String& gameId = VeldenManager::state->gameId;
  if (gameId.IsNullOrEmpty() || VeldenManager::playerName().IsNullOrEmpty()) return page;
  return page + "?id=" + gameId + "&name=" + EscapeUrlValue(VeldenManager::playerName());
}

String AddressElsewhere(WebPageKind type) {  // null: it lies on the game's own web host
  const WebPageSettings& pages = SettingsOf<WebPageSettings>();
  switch (type) {
    case WebPageKind::URL_SUPPORT:
      return SupportForm();
    case WebPageKind::URL_GAME_GUIDE:
      return pages.gameGuide;
    case WebPageKind::URL_OFFICIAL_TOP:
      return pages.officialTop;
    case WebPageKind::URL_TWITTER:
      return WebViewManager::IsAppInstalled(WebViewManager::AppCheckType::APP_TWITTER)
                 ? "twitter://user?screen_name=Varnholt"
                 : pages.socialPage;
    case WebPageKind::URL_STORE_ANDROID_GMS:
      return pages.servicesPage;
    case WebPageKind::URL_REVIEW:
      return "market://details?id=" + Platform::Current().appId;
    case WebPageKind::URL_SORVANE_WATCH:
      return pages.liveWatch;
    case WebPageKind::URL_SORVANE_BROADCAST:
      return pages.liveBroadcast;
    default:
      return nullptr;
  }
}

String HowToPlayPath(const String& parameter) {
  int query = parameter.IndexOf("?");
  if (query < 0) return "howto/" + EscapeUrl(parameter) + "/index.html";
  return "howto/" + EscapeUrl(parameter.Substring(0, query)) + "/index.html?" +
         EscapeUrl(parameter.Substring(query + 1));
}

constexpr std::pair<WebPageKind, const char*> FixedPaths[] = {
    {WebPageKind::URL_MAINTENANCE, "maintenance/info/index.html"},
    {WebPageKind::URL_HELP, "help/index.html"},
    {WebPageKind::URL_CREDIT, "documents/credit/index.html"},
    {WebPageKind::URL_NOTICE_LOGIN, "posts/index.html"},
    {WebPageKind::URL_NOTICE_HOME, "posts/index.html"},
    {WebPageKind::URL_POLICY, "documents/terms/index.html"},
    {WebPageKind::URL_POLICY_MENU, "documents/terms/index.html"},
    {WebPageKind::URL_COPYRIGHT, "documents/license_android/index.html"},
    {WebPageKind::URL_TRADE_LAW, "documents/tradelaw_policy/index.html"},
    {WebPageKind::URL_FUND_SETTLEMENT, "documents/settlement_policy_android/index.html"},
    {WebPageKind::URL_PRIVACY, "documents/game_policy/index.html"},
    {WebPageKind::URL_HELP_AUTO_RESTART, "documents/howto/quest_auto/index.html"},
};

String PathOf(WebPageKind type, const String& parameter) {
  if (type == WebPageKind::URL_ANNOUNCEMENT) return "offer/" + parameter + "/index.html";
  if (type == WebPageKind::URL_HOW_TO_PLAY_QUEST) return HowToPlayPath(parameter);
  if (type == WebPageKind::URL_OPEN_WEBVIEW) return parameter;
  for (auto& [fixed, path] : FixedPaths)
    if (fixed == type) return path;
  return "";
}

}  // namespace

String WebViewManager::AddressOf(WebPageKind type, const String& parameter) {
  const String& webHost = Connection::state->webHost;
  if (String elsewhere = AddressElsewhere(type); !elsewhere.IsNull()) return ResolveUrl(webHost, elsewhere);
  String page = webHost + PathOf(type, parameter);
  Ref<StoredAccount> account = LoadAccount();
  if (!account || account->UserId.IsNullOrEmpty()) return page;
  return page + (page.Contains("?") ? "&user_id=" : "?user_id=") + account->UserId;
}

bool WebViewManager::IsAppInstalled(AppCheckType type) {
  return type == AppCheckType::APP_TWITTER && Platform::Current().IsAppInstalled("com.twitter.android");
}

}  // namespace velden
