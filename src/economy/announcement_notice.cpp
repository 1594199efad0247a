#include "economy/announcement_notice.h"

#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "basics/utility.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "net/web_request_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "state/announcements.h"

namespace velden {

Task AnnouncementNotice::ShowDueNotice(EnumAnnouncementPlace place) {
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  auto announcement = Announcements::DueAnnouncement(place);
  if (!announcement) co_return;
  _announcementId = announcement->AnnouncementId;
  _followedPath = "";
  _openedAt = Utility::GetServerTimeNow();
  WebViewOptions options{.followsLinks = true,
                         .parameter = _announcementId,
                         .jumpText = WebViewManager::LinkButtonText(announcement->RedirectPath)};
  if (place == EnumAnnouncementPlace::SHOP && options.jumpText == "ショップへ")
    options.jumpText = "見に行く";  // the player is in the shop already, and is led to one of its lists
  if (!options.jumpText.IsNullOrEmpty())
    options.onJump = Guard(this, [this, announcement] { StartTask(FollowLink(announcement->RedirectPath)); });
  {
    MixHold mix(AudioMixerManager::SNAPSHOT_TYPE::LOBBY_COVERED, 1);
    co_await WebViewManager::Instance()->ShowPageInPopup(WebPageKind::URL_ANNOUNCEMENT, announcement->Title, options);
  }
  if (_followedPath.IsNullOrEmpty()) StartTask(ReportReading(_announcementId, ""));
}

// A second press sends no second report.
Task AnnouncementNotice::FollowLink(String path) {
  if (std::exchange(_followedPath, path).IsNullOrEmpty()) co_await ReportReading(_announcementId, path);
  String link = InAppLinkOf(path);
  Log::Debug("Announcements path : " + link);
  WebViewManager::OpenLink(link);
}

// It counts as read even if the report fails.
Task AnnouncementNotice::ReportReading(String announcementId, String path) {
  auto seconds = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - _openedAt);
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder({AnnouncementRequest::MarkAsRead(announcementId, path, seconds)})
      .IgnoringResult();
  Announcements::MarkAsRead(announcementId);
}

}  // namespace velden
