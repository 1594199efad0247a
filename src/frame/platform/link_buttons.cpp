// The button that offers a link into the game.
#include "engine/web/url.h"
#include "frame/platform/web_view_manager.h"
#include "state/modes/open_modes.h"

namespace velden {
namespace {

String QuestButtonText(const String& path) {
  if (path.IsNullOrEmpty() || path == "/story") return "クエストへ";
  if (path == "/event") return "イベント\nクエストへ";
  if (path == "/daily") return "デイリー\nクエストへ";
  return path == "/challenge" || path == "/commission" ? "チャレンジ\nクエストへ" : "";
}

String ShopButtonText(const String& path) {
  for (const char* shop : {"", "/orb", "/special", "/limited"})
    if (path == shop) return "ショップへ";
  return path == "/exchange" || path == "/nekop" ? "交換所へ" : "";
}

}  // namespace

String WebViewManager::LinkButtonText(const String& link) {
  if (link.IsNullOrEmpty()) return "";
  Url url = Url::Parse(InAppLinkOf(link));
  String path = url.path == "/" ? "" : url.path;
  if (url.host == "shop") return ShopButtonText(path);
  if (url.host == "gacha") return "ガチャへ";
  if (url.host == "quest") return QuestButtonText(path);
  if (url.host == "battlearena") return OpenModes::HasArena() ? "闘技場へ" : "";
  if (url.host == "dragonheavendisaster") return OpenModes::HasDisaster() ? "龍天災へ" : "";
  if (url.host == "tower") return OpenModes::HasTower() ? "塔へ" : "";
  return "";
}

}  // namespace velden
