#include "economy/offer_wall_notice.h"

#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "basics/utility.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "net/web_request_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "state/offer_wall.h"

namespace velden {

Task OfferWallNotice::ShowDueNotice(EnumOfferWallDisplayLocationType location) {
  while (FadeInOut::Instance()->IsFading()) co_await NextFrame();
  auto offer = OfferWall::NextOffer(location);
  if (!offer) co_return;
  _offerId = offer->OfferWallId;
  _followedPath = "";
  _openedAt = Utility::GetServerTimeNow();
  WebViewOptions options{
      .followsLinks = true, .parameter = _offerId, .jumpText = WebViewManager::LinkButtonText(offer->RedirectPath)};
  if (location == EnumOfferWallDisplayLocationType::SHOP && options.jumpText == "ショップへ")
    options.jumpText = "見に行く";  // the player stands in the shop, and is led to one of its shelves
  if (!options.jumpText.IsNullOrEmpty())
    options.onJump = Guard(this, [this, offer] { StartTask(FollowLink(offer->RedirectPath)); });
  {
    MixHold mix(AudioMixerManager::SNAPSHOT_TYPE::TYPE_LB_OTHERWINDOW_VO_DUCK, 1);
    co_await WebViewManager::Instance()->ShowPageInPopup(WebViewManager::URLType::URL_NOTICE_SP, offer->Title, options);
  }
  if (_followedPath.IsNullOrEmpty()) StartTask(ReportReading(_offerId, ""));
}

// A second press sends no second report.
Task OfferWallNotice::FollowLink(String path) {
  if (std::exchange(_followedPath, path).IsNullOrEmpty()) co_await ReportReading(_offerId, path);
  String link = InAppLinkOf(path);
  Log::Debug("OfferWall path : " + link);
  WebViewManager::OpenLink(link);
}

// The player has read it, also where the report fails.
Task OfferWallNotice::ReportReading(String offerId, String path) {
  auto seconds = static_cast<std::uint32_t>(Utility::GetServerTimeNow() - _openedAt);
  LoadingHold loading;
  co_await WebRequestManager::RunInOrder({OfferWallRequest().MarkAsRead(offerId, path, seconds)}).IgnoringResult();
  OfferWall::MarkAsRead(offerId);
}

}  // namespace velden
