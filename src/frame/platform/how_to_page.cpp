#include "frame/platform/how_to_page.h"

#include "basics/utility.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

void LogReading(const HowToPage& page, HowToStep step, std::uint64_t seconds) {
  if (page.category == HowToKind::NONE) return;
  auto firstView = step == HowToStep::OPEN ? page.opened : page.closed;
  WebRequestManager::SendLogs({LogRequest::KpiHowToPage(page.category, firstView, page.id, page.questCategory,
                                                        page.location, step, static_cast<std::int64_t>(seconds))});
}

Task LogReadingOf(ShownWebPage shown, HowToPage page) {
  std::uint64_t openedAt = Utility::GetServerTimeNow();
  LogReading(page, HowToStep::OPEN, 0);
  co_await shown;
  std::uint64_t now = Utility::GetServerTimeNow();
  LogReading(page, HowToStep::CLOSE, now - std::min(now, openedAt));
}

}  // namespace

ShownWebPage OpenHowToPage(const HowToPage& page) {
  auto pages = WebViewManager::Instance();
  ShownWebPage shown = pages->ShowPageInPopup(WebPageKind::URL_HOW_TO_PLAY_QUEST, "遊び方", {.parameter = page.path});
  pages->StartTask(LogReadingOf(shown, page));
  return shown;
}

}  // namespace velden
