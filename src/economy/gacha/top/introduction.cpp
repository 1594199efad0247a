// When the top screen has its pick-up riders introduced.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_node.h"
#include "economy/gacha/top/gacha_top.h"

namespace velden {

void GachaController::OnBannerTapped() {
  if (_bannerTapTimer < BannerTapInterval || _gachaCommon->IsCurrentLocked()) return;
  _bannerTapTimer = 0;
  if (!_areButtonsOff) RiderIntroduction->SkipToNext();
}

void GachaController::IntroduceRiders() {
  Ptr<GameObject> node = _mainBannerScrollView->GetCurrentNodeObject();
  RiderIntroduction->gameObject().SetParent(node.get());
  RiderIntroduction->transform().anchoredPosition.x = 0;
  ShowTimelineUnlessLocked();
  RiderIntroduction->Introduce(node->Get<GachaBannerNode>()->sprite());
}

void GachaController::ShowTimelineUnlessLocked() const {
  RiderIntroduction->gameObject().SetActive(!_gachaCommon->IsCurrentLocked());
}

void GachaController::HideTimeline() const {
  StopIntroduction();
  RiderIntroduction->gameObject().SetActive(false);
}

void GachaController::ResumeTimeline() const {
  ShowTimelineUnlessLocked();
  RiderIntroduction->Resume();
}

}  // namespace velden
