// When the top screen loads, stops and resumes the introduction of the pick-up riders.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/top/banner_node.h"
#include "economy/gacha/top/gacha_top.h"
#include "sound/se.h"

namespace velden {

void GachaController::OnBannerTapped() {
  if (_bannerTapTimer < BANNER_TAP_INTERVAL || _gachaCommon->GetCurrentGachaLock()) return;
  _bannerTapTimer = 0;
  if (IsSetupBanner) RestartTimeline(0);
}

void GachaController::PutTimelineIntoBanner() {
  Ptr<GameObject> node = _mainBannerScrollView->GetCurrentNodeObject();
  GachaTopTimelineController->SetBannerImage(node->Get<GachaBannerNode>()->sprite());
  GachaTopTimelineController->gameObject().SetParent(node.get());
  GachaTopTimelineController->transform().anchoredPosition.x = 0;
}

bool GachaController::ShowTimelineUnlessLocked() {
  bool isLocked = _gachaCommon->GetCurrentGachaLock();
  GachaTopTimelineController->gameObject().SetActive(!isLocked);
  return !isLocked;
}

// It begins by itself, some time after it has loaded.
void GachaController::LoadTimeline() {
  PutTimelineIntoBanner();
  if (!ShowTimelineUnlessLocked()) return;
  _timelineTask = StartTask(LoadPickups());
}

Task GachaController::LoadPickups() {
  LoadingState = STATE_LOADING;
  co_await GachaTopTimelineController->ReloadPickupData();
  LoadingState = STATE_LOADING_END;
}

void GachaController::CancelTimelineLoad() {
  _timelineTask.Stop();
  LoadingState = STATE_LOADING_START;
}

void GachaController::RestartTimeline(float delayTime) {
  _isReloadTimeline = false;
  if (LoadingState == STATE_LOADING) return;
  _timelineTask.Stop();
  _timelineTask = StartTask(TimelineReload(delayTime));
}

Task GachaController::TimelineReload(float delayTime) {
  if (delayTime > 0) co_await Seconds(delayTime);
  if (LoadingState == STATE_LOADING) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (LoadingState == STATE_LOADING_START) {
    PutTimelineIntoBanner();
    co_await LoadPickups();
  }
  GachaTopTimelineController->NextTimeLine();
}

void GachaController::HideTimeline() const {
  GachaTopTimelineController->HideRiderModel();
  GachaTopTimelineController->gameObject().SetActive(false);
}

// After HideTimeline.
void GachaController::ResumeTimeline() {
  if (!ShowTimelineUnlessLocked() || GachaTopTimelineController->IsEndOrStopTimeline()) return;
  if (LoadingState == STATE_LOADING_END)
    GachaTopTimelineController->PlayTimeline(/*isStart=*/true);
  else
    RestartTimeline(RELOAD_DELAY_TIME);
}

void GachaController::ReloadTimelineIfCancelled() {
  if (ShowTimelineUnlessLocked() && LoadingState != STATE_LOADING_END) RestartTimeline(RELOAD_DELAY_TIME);
}

}  // namespace velden
