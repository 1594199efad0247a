// The top screen's strip of banners and its main carousel. The one that the player touches leads, and the other
// follows.
#include "api/gacha/gacha.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_page.h"
#include "economy/gacha/top/gacha_screen.h"
#include "engine/ui/canvas.h"
#include "sound/se.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int NodesInSight = 3;

bool IsResting(const HorizontalScrollView& carousel) {
  return carousel.State == HorizontalScrollView::SLIDE_STATE::STOP;
}

void SetTouchable(const HorizontalScrollView& carousel, bool isTouchable) {
  carousel.gameObject().GetOrAdd<CanvasGroup>()->blocksRaycasts = isTouchable;
}

struct NodeInView {
  GachaBannerPage& node;
  std::int32_t index;
  bool isNeighbor;  // it shows another banner than the current one
};

// The current node comes last, since without a loop it may also be its own neighbor.
std::array<NodeInView, 3> NodesInView(const HorizontalScrollView& carousel) {
  auto view = [&](const Ptr<GameObject>& node, std::int32_t index) {
    return NodeInView{*node->Get<GachaBannerPage>(), index, index != carousel.GetCurrentIndex()};
  };
  return {view(carousel.GetLeftNodeObject(), carousel.GetLeftIndex()),
          view(carousel.GetRightNodeObject(), carousel.GetRightIndex()),
          view(carousel.GetCurrentNodeObject(), carousel.GetCurrentIndex())};
}

}  // namespace

std::vector<String> GachaScreen::ListedBanners() {
  std::vector<String> ids;
  for (auto& banner : VeldenManager::state->shops->gachaBanners) ids.push_back(banner->MasterGachaId);
  return ids;
}

// Also used when the list has changed while the screen is open.
Task GachaScreen::FillCarousels() {
  _hasBanners = false;
  StopIntroduction();
  _banners = ListedBanners();
  _bannerBlock->SetActive(!_banners.empty());
  _noGachaNotice->SetActive(_banners.empty());
  if (_banners.empty()) co_return;
  riderIntroduction->gameObject().SetParent(&gameObject());  // out of the node that it played in
  StartedTask strip = StartTask(FillCarousel(_bannerScrollView, _bannerTemplate.file));
  co_await FillCarousel(_mainBannerScrollView, _mainBannerTemplate.file);
  co_await strip;
  _turnedCarousel = nullptr;
  _hasBanners = true;
  ChangeBanner();
  RestCarousels();
}

Task GachaScreen::FillCarousel(Ptr<HorizontalScrollView> carousel, TemplateFile node) {
  carousel->ClearPages();
  int count = static_cast<int>(_banners.size()), current = 0;
  Tasks loads;
  for (int i = 0; i < count; ++i) {
    if (_banners[i] == _gachaCommon->CurrentBannerId) current = i;
    auto* banner = Templates::Create<GachaBannerPage>(node, carousel->gameObject().Find(carousel->ContentPath));
    banner->gameObject().name = _banners[i];
    OnClick(&banner->button(), [this, carousel, i] { OnNodeTapped(*carousel, i); });
    loads.Add(banner->Set(_banners[i]));
  }
  co_await Together(std::move(loads));

  bool isAlone = count == 1;
  carousel->visibleNodeCount = isAlone ? 1 : NodesInSight;
  carousel->isLoop = carousel->_isDraggable = !isAlone;
  carousel->ShowArrows(!isAlone);
  carousel->WhenTurned(Guard(this, [this, carousel](std::int32_t, std::int32_t) { OnCarouselTurned(*carousel); }));
  carousel->ShowPages(current);
}

void GachaScreen::OnNodeTapped(const HorizontalScrollView& carousel, std::int32_t index) {
  if (&carousel == _mainBannerScrollView.get()) return OnBannerTapped();
  if (index == carousel.GetCurrentIndex()) return;
  if (index == carousel.GetRightIndex())
    _bannerScrollView->TurnRight();
  else
    _bannerScrollView->TurnLeft();
}

void GachaScreen::OnCarouselTurned(HorizontalScrollView& carousel) {
  _turnedCarousel = &carousel;
  FollowCarousel(carousel);
  PlaySe(Se::SND_SYSTEM_PAPER);
  SetMainNodeFade(/*showsAll=*/true);
  SetStripNodeFade(/*showsAll=*/true);
}

void GachaScreen::UpdateCarousels() {
  HorizontalScrollView &strip = *_bannerScrollView, &main = *_mainBannerScrollView;
  if (!IsResting(strip) || !IsResting(main)) {
    if (!_turnedCarousel) riderIntroduction->BreakOffLoad();
    return FollowCarousel(IsResting(strip) ? main : strip);
  }
  if (!_areButtonsOff) return;

  // The follower has not seen the leader's last step.
  std::int32_t node = (_turnedCarousel ? *_turnedCarousel : main).GetCurrentNodeIndex();
  strip.SetCurrentNode(node);
  main.SetCurrentNode(node);
  _turnedCarousel = nullptr;
  if (node != _shownNode)
    ChangeBanner();
  else
    riderIntroduction->Resume(/*reloadDelay=*/0);
  RestCarousels();
}

void GachaScreen::FollowCarousel(HorizontalScrollView& leader) {
  if (!_areButtonsOff) {
    SetButtonsEnabled(false);
    SetTimeLeftShown(false);
  }
  HorizontalScrollView& follower = &leader == _bannerScrollView.get() ? *_mainBannerScrollView : *_bannerScrollView;
  SetTouchable(follower, false);
  follower.Follow(leader.StepsFromMiddle(), leader.GetCurrentNodeIndex());
}

void GachaScreen::RestCarousels() {
  SetButtonsEnabled(true);
  SetTimeLeftShown(true);
  SetMainNodeFade(/*showsAll=*/false);
  SetStripNodeFade(/*showsAll=*/false);
  SetTouchable(*_bannerScrollView, true);
  SetTouchable(*_mainBannerScrollView, true);
}

void GachaScreen::ChangeBanner() {
  StopIntroduction();
  _shownNode = _mainBannerScrollView->GetCurrentNodeIndex();
  _gachaCommon->CurrentBannerId = _banners[_mainBannerScrollView->GetCurrentIndex()];
  ShowCurrentBanner();
  IntroduceRiders();
}

void GachaScreen::SetMainNodeFade(bool showsAll) const {
  for (auto [node, index, isNeighbor] : NodesInView(*_mainBannerScrollView)) {
    node.SetFade((isNeighbor && !showsAll) || GachaCommon::IsLocked(_banners[index]));
    if (!showsAll) node.button().interactable = !isNeighbor;
  }
}

void GachaScreen::SetStripNodeFade(bool showsAll) const {
  for (auto [node, index, isNeighbor] : NodesInView(*_bannerScrollView)) node.SetFade(isNeighbor && !showsAll);
}

}  // namespace velden
