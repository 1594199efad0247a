// What the player is told between the login and the game.
#include "api/account/account.h"
#include "api/account/account_request.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "boot/title/title_scene.h"
#include "frame/platform/analytics.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

// ---- the server's warnings, which wait to be read

Task TitleScene::TellWarnings() {
  constexpr float SecondsToRead = 5;
  auto messages = VeldenManager::state->userWarnings;
  if (!messages.Count()) co_return;
  std::optional<LoadingPause> notice(std::in_place);
  for (auto& message : List<Ref<CommonUserWarning>>(messages.ToArray())) {
    if (!message) continue;
    co_await TellAndWait(message->Title, message->Body, Se::SND_SYSTEM_DECIDE, {.buttonDelay = SecondsToRead});
  }
  notice.reset();
  co_await WebRequestManager::RunInOrder({AccountRequest::MarkWarningsAsRead()}).IgnoringResult();
}

// ---- the news page, once a day if the player wants

Task TitleScene::ShowNotice() {
  if (IsNoticeSkipped(LocalSaveManager::LoadCache(NoticeSkipFile, _cacheFolderPath))) co_return;
  LoadingPause notice;
  auto analytics = AnalyticsManager::Instance();
  try {
    ShownWebPage page = WebViewManager::Instance()->ShowPage(WebPageKind::URL_NOTICE_LOGIN);
    analytics->LogEvent(TrackedEvent::NOTICE_INIT);
    co_await page ? SkipNoticeToday() : ForgetNoticeSkip();
    analytics->LogEvent(TrackedEvent::NOTICE_END);
  } catch (const std::exception& error) {
    Log::Warning(error.what());
    analytics->LogEvent(TrackedEvent::NOTICE_EXCEPTION);
  }
}

void TitleScene::SkipNoticeToday() {
  ForgetNoticeSkip();
  LocalSaveManager::SaveCache(NoticeSkipFile, std::to_string(DateTime::Now().unixSeconds), _cacheFolderPath);
}
void TitleScene::ForgetNoticeSkip() { LocalSaveManager::DeleteCache(NoticeSkipFile, _cacheFolderPath); }

bool TitleScene::IsNoticeSkipped(const std::string& cacheData) {
  std::uint64_t tickedAt, now = Utility::GetDeviceTimeNow();
  return TryParse(cacheData, tickedAt) && tickedAt <= now && GameDay::Of(now).Contains(tickedAt);
}

}  // namespace velden
