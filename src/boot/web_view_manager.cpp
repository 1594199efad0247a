#include "boot/web_view_manager.h"

#include "engine/platform/platform.h"
#include "frame/velden_manager.h"
#include "net/settings.h"

namespace velden {
namespace {

struct WebPageSettings {
  static constexpr auto File = "settings/web_pages.json";
  String support;
};

// The pages that error popups lead to; the others come with the screens that show them.
String PageAddress(WebViewManager::URLType type) {
  if (type == WebViewManager::URLType::URL_SUPPORT) return SettingsOf<WebPageSettings>().support;
  return VeldenManager::state->webHost + "documents/terms/index.html";
}

}  // namespace

void WebViewManager::RequestBrowser(URLType type) { Platform::Current().OpenUrl(PageAddress(type)); }

void WebViewManager::RequestWebView(URLType type, Action<> OpenedCallback, Action<> ClosedCallback, bool,
                                    const String&) {
  RequestBrowser(type);
  if (OpenedCallback) OpenedCallback();
  if (ClosedCallback) ClosedCallback();
}

}  // namespace velden
