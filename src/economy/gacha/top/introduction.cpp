// When the top screen has its pick-up riders introduced.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_node.h"
#include "economy/gacha/top/gacha_top.h"

namespace velden {

void GachaTopScreen::OnBannerTapped() {
  if (_bannerTapTimer < BannerTapInterval || _gachaCommon->IsCurrentLocked()) return;
  _bannerTapTimer = 0;
  if (!_areButtonsOff) RiderIntroduction->SkipToNext();
}

void GachaTopScreen::IntroduceRiders() {
  Ptr<GameObject> node = _mainBannerScrollView->GetCurrentNodeObject();
  RiderIntroduction->gameObject().SetParent(node.get());
  RiderIntroduction->transform().anchoredPosition.x = 0;
  ShowTimelineUnlessLocked();
  RiderIntroduction->Introduce(node->Get<GachaBannerNode>()->sprite());
}

void GachaTopScreen::ShowTimelineUnlessLocked() const {
  RiderIntroduction->gameObject().SetActive(!_gachaCommon->IsCurrentLocked());
}

void GachaTopScreen::HideTimeline() const {
  StopIntroduction();
  RiderIntroduction->gameObject().SetActive(false);
}

void GachaTopScreen::ResumeTimeline() const {
  ShowTimelineUnlessLocked();
  RiderIntroduction->Resume();
}

}  // namespace velden
