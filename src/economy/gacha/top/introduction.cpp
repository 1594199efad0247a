// When the top screen introduces its pick-up riders.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_page.h"
#include "economy/gacha/top/gacha_screen.h"

namespace velden {

void GachaScreen::OnBannerTapped() {
  if (_bannerTapTimer < BannerTapInterval || _gachaCommon->IsCurrentLocked()) return;
  _bannerTapTimer = 0;
  if (!_areButtonsOff) riderIntroduction->SkipToNext();
}

void GachaScreen::IntroduceRiders() {
  Ptr<GameObject> node = _mainBannerScrollView->GetCurrentNodeObject();
  riderIntroduction->gameObject().SetParent(node.get());
  riderIntroduction->transform().anchoredPosition.x = 0;
  ShowTimelineUnlessLocked();
  riderIntroduction->Introduce(node->Get<GachaBannerPage>()->sprite());
}

void GachaScreen::ShowTimelineUnlessLocked() const {
  riderIntroduction->gameObject().SetActive(!_gachaCommon->IsCurrentLocked());
}

void GachaScreen::HideTimeline() const {
  StopIntroduction();
  riderIntroduction->gameObject().SetActive(false);
}

void GachaScreen::ResumeTimeline() const {
  ShowTimelineUnlessLocked();
  riderIntroduction->Resume();
}

}  // namespace velden
