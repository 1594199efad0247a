#include "home/screen/home_banners.h"

#include "api/home/home_calls.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "engine/objects/world.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/input/input_locks.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/platform/web_view_manager.h"
#include "frame/screens/ui_utility.h"
#include "master/system/home.h"
#include "net/any_call.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(HomeBanners)

namespace {

bool OpensPage(const MasterHomeBannerNoticeRecord& banner) {
  return !banner.LinkTo.IsNull() && banner.LinkTo.Contains(HomeBanners::PageKey);
}

bool IsHidden(const MasterHomeBannerNoticeRecord& banner) {
  return OpensPage(banner) && !VeldenManager::state->home->showsSpecialBanners;
}

// A survey's link ends with the player's id.
String LinkOf(const MasterHomeBannerNoticeRecord& banner) {
  const String& gameId = VeldenManager::state->gameId;
  Array<String> words = banner.Id.Split("_");
  bool isSurvey = words.Length() > 1 && words[1] == "アンケート";
  bool isKnown = !gameId.IsNullOrEmpty() && !VeldenManager::playerName().IsNullOrEmpty();
  return InAppLinkOf(banner.LinkTo) + (isSurvey && isKnown ? gameId : "");
}

}  // namespace

void HomeBanners::ShowBanners() {
  for (auto& banner : VeldenManager::state->home->homeBanners)
    if (TimeWindow{banner->StartDate, banner->EndDate}.IsOpen() && !IsHidden(*banner))
      _homeBannerNoticeList.Add(banner);
  _bannerScrollView->gameObject().SetActive(_homeBannerNoticeList.Count() > 0);
  if (_homeBannerNoticeList.Count() == 0) return;
  _bannerScrollView->WhenTurned(Guard(this, [this](std::int32_t, std::int32_t) { _bannerTimer = 0; }));
  StartTask(CreateBanners());
}

Task HomeBanners::CreateBanners() {
  auto paths = List<String>::Empty();
  for (auto& banner : _homeBannerNoticeList) paths.Add(banner->ResourcePath);
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  for (int i = 0; i < sprites.Length(); ++i) {
    Button* button = _bannerTemplate.Create(_bannerNodeContent.get());
    Banner banner = _homeBannerNoticeList[i];
    button->gameObject().name = banner->Id;
    button->gameObject().Find("Image")->Get<Image>()->sprite = sprites[i];
    OnClick(button, [this, banner] { return OnClickedBanner(banner); });
  }
  _bannerScrollView->ShowPages(0);
}

void HomeBanners::MoveOn() {
  if (_homeBannerNoticeList.Count() < 2) return;
  _bannerTimer += World::Current().deltaTime;
  if (_bannerTimer < SecondsPerBanner) return;
  _bannerTimer = 0;
  _bannerScrollView->TurnRight();
}

Task HomeBanners::OnClickedBanner(Banner banner) {
  if (banner->LinkTo.IsNullOrEmpty()) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (IsId(banner->TapReward)) co_await RequestBannerReward(banner->Id);
  UiUtility::LogBannerClick(banner->Id);
  if (OpensPage(*banner))
    OpenPage(banner->LinkTo);
  else
    WebViewManager::OpenLink(LinkOf(*banner), /*isFromBanner=*/true);
}

// Follows the link even if the reward can't be fetched.
Task HomeBanners::RequestBannerReward(String bannerId) {
  TouchBlock block;
  co_await WebRequestManager::RunInOrder({MakeAnyCall(InputHomeBannerReward{bannerId})}).IgnoringResult();
}

// Only pages of the game's own site.
void HomeBanners::OpenPage(const String& link) {
  std::string_view key = PageKey;
  String path = std::string(link.view().substr(link.view().find(key) + key.size()));
  if (path.Contains("http://") || path.Contains("https://")) return;
  UiUtility::LogWayFromHome(WayFromHome::BANNER_SPECIAL);
  OnPageChosen(path);
}

}  // namespace velden
