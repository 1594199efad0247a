// When the top screen has its pick-up riders introduced.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_page.h"
#include "economy/gacha/top/gacha_screen.h"

namespace velden {

void GachaScreen::OnBannerTapped() {
  if (_bannerTapTimer < BannerTapInterval || _gachaCommon->IsCurrentLocked()) return;
  _bannerTapTimer = 0;
  if (!_areButtonsOff) RiderIntroduction->SkipToNext();
}

void GachaScreen::IntroduceRiders() {
  Ptr<GameObject> node = _mainBannerScrollView->GetCurrentNodeObject();
  RiderIntroduction->gameObject().SetParent(node.get());
  RiderIntroduction->transform().anchoredPosition.x = 0;
  ShowTimelineUnlessLocked();
  RiderIntroduction->Introduce(node->Get<GachaBannerPage>()->sprite());
}

void GachaScreen::ShowTimelineUnlessLocked() const {
  RiderIntroduction->gameObject().SetActive(!_gachaCommon->IsCurrentLocked());
}

void GachaScreen::HideTimeline() const {
  StopIntroduction();
  RiderIntroduction->gameObject().SetActive(false);
}

void GachaScreen::ResumeTimeline() const {
  ShowTimelineUnlessLocked();
  RiderIntroduction->Resume();
}

}  // namespace velden
