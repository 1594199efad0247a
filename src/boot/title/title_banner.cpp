// The strip of banners on the title, which lead to pages outside the game.
#include "api/home/home.h"
#include "api/home/title_banner_request.h"
#include "engine/assets/sprite_from_bytes.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/web/url.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "net/connection.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {

class TitleBanner : public Component {
 public:
  using Banner = Ref<CommonTitleBanner>;
  static constexpr float SecondsPerBanner = 3;

  void FirstFrame() override { StartTask(ShowBanners()); }
  void Update() override;

 private:
  Task ShowBanners();
  Task Load(Banner banner);  // left out if its picture doesn't come
  void Place(const Banner& banner, const Ref<Sprite>& picture);
  Task OnClickedBanner(Banner banner);
  static void ReportClick(std::int32_t bannerId, std::uint32_t step);

  Part<HorizontalScrollView> _horizontalScrollView{this, "_horizontalScrollView"};
  Part<GameObject> _bannerNodeContent{this, "_bannerNodeContent"};
  Part<Animator> _bannerAnimator{this, "_bannerAnimator"};
  Template<Button> _bannerTemplate{this, "_bannerPrefab", "UI/Title/Prefab/TitleBanner"};
  List<Banner> _bannerList = List<Banner>::Empty();
  List<std::int32_t> _shownBannerIds = List<std::int32_t>::Empty();
  float _bannerTimer = 0;
  bool _isReady = false;
};
VELDEN_COMPONENT(TitleBanner, "TitleBannerController")

Task TitleBanner::ShowBanners() {
  if (Connection::state->assetBundleHash.IsNullOrEmpty()) co_return Log::Debug("Banner abort : []");
  auto banners = TitleBannerRequest::Banners();
  // In order, though the login may wait for it: the servers want this call signed.
  if (!co_await WebRequestManager::RunInOrder({banners}, /*showsErrors=*/false)) co_return;
  _bannerList = List<Banner>(banners.Answer()->BannerListArray);

  Tasks downloads;
  for (auto& banner : _bannerList) downloads.Add(Load(banner));
  co_await Together(std::move(downloads));
  if (!_shownBannerIds.Count()) co_return;
  _horizontalScrollView->ShowPages(0);
  _isReady = true;
}

Task TitleBanner::Load(Banner banner) {
  auto picture = co_await WebRequestManager::FetchFile(banner->ResourcePath);
  Place(banner, co_await SpriteFromBytes(std::move(picture.bytes)));
}

// Keeps the banners in the server's order, whichever picture arrives first.
void TitleBanner::Place(const Banner& banner, const Ref<Sprite>& picture) {
  if (!picture) return;
  auto* item = _bannerTemplate.Create(_bannerNodeContent.get());
  item->gameObject().GetOrAdd<Image>()->sprite = picture;
  OnClick(item, [this, banner] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return OnClickedBanner(banner);
  });
  int place = 0;
  for (auto& other : _bannerList) {
    if (other == banner) break;
    place += _shownBannerIds.Contains(other->TitleBannerId);
  }
  item->gameObject().SetSiblingIndex(place);
  _shownBannerIds.Add(banner->TitleBannerId);
}

// Makes room for the loading indicator beside the banners.
void TitleBanner::Update() {
  _bannerAnimator->SetBool("Banner", _isReady && !LoadingIndicators::IsMiniLoadingShown());
  if (_shownBannerIds.Count() < 2) return;
  _bannerTimer += World::Current().deltaTime;
  if (_bannerTimer < SecondsPerBanner) return;
  _bannerTimer = 0;
  _horizontalScrollView->TurnRight();
}

Task TitleBanner::OnClickedBanner(Banner banner) {
  enum : std::uint32_t { TAPPED = 1, WENT, DECLINED };
  ReportClick(banner->TitleBannerId, TAPPED);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  bool goes = co_await AskYesNo("外部サイト", "外部サイトを開きます。\n(ブラウザが開きます)\n\nよろしいですか？\n");
  ReportClick(banner->TitleBannerId, goes ? WENT : DECLINED);
  if (goes) Platform::Current().OpenUrl(EscapeUrl(banner->Url));
}

void TitleBanner::ReportClick(std::int32_t bannerId, std::uint32_t step) {
  WebRequestManager::SendLogs({LogRequest::KpiTitleBannerClick(static_cast<std::uint32_t>(bannerId), step)});
}

}  // namespace velden
