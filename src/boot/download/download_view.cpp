#include "boot/download/download_view.h"

#include "basics/helper_behaviors.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/safe_area_bounds.h"
#include "frame/screens/ui_camera.h"
#include "storage/download/download_error.h"

namespace velden {

static void DestroyLater(Ptr<GameObject> object) {  // late enough to see the end
  World::Current().Create<Utility_DelayedCall>("")->Run("DestroyLater", 0.15f, [object] {
    if (object) object->Destroy();
  });
}

static TaskOf<bool> TryAgainAfter(float seconds) {  // of game time
  co_await Seconds(seconds);
  co_return true;
}

TaskOf<bool> DownloadView::HandleError(Ref<DownloadError> error, bool mayTellPlayer) {
  return mayTellPlayer ? DataDownloadUtility::ShowErrorPopup(error) : TryAgainAfter(1);
}

// ---- the gauge

DownloadGauge::DownloadGauge() {
  _highFrameRate.emplace(EcoPerformanceManager::FrameRateQuality::HIGH);
  World& world = World::Current();
  GameObject* canvas = world.Find("UICanvas");
  if (!canvas) {
    canvas = world.New("UICanvas");
    canvas->Add<Canvas>()->sortingOrder = 100;
    canvas->Add<CanvasCameraSetup>();
    canvas->NewChild("SafeAreaPanel")->Add<SafeAreaBounds>();
  }
  GameObject* panel = canvas->Find("SafeAreaPanel");
  _gauge = Templates::Create<Slider>("UI/Title/Prefab/DlGauge", panel ? panel : canvas);
  _label = _gauge->gameObject().Find("Texts/Label")->Get<TextElement>();
  _progressText = _gauge->gameObject().Find("Texts/ProgressText")->Get<TextElement>();
  _gauge->maxValue = GaugeSteps;
  Show(0);
}

DownloadGauge::~DownloadGauge() {
  if (_gauge) _gauge->gameObject().Destroy();
}

void DownloadGauge::Show(float percent) {
  auto steps = static_cast<std::int32_t>(percent / 100 * GaugeSteps);
  _gauge->SetValue(static_cast<float>(steps));
  _progressText->text = DataDownloadUtility::PercentText(static_cast<float>(steps) / GaugeSteps * 100);
}

void DownloadGauge::Update(float percent) {
  if (!_highFrameRate) _highFrameRate.emplace(EcoPerformanceManager::FrameRateQuality::HIGH);
  if (!_gauge) return;
  _label->text = "データをダウンロードしています";
  Show(percent);
}

void DownloadGauge::End() {
  _highFrameRate.reset();
  if (!_gauge) return;
  Show(100);
  DestroyLater(&std::exchange(_gauge, nullptr)->gameObject());
}

TaskOf<bool> DownloadGauge::HandleError(Ref<DownloadError> error, bool mayTellPlayer) {
  if (mayTellPlayer) _highFrameRate.reset();
  return DownloadView::HandleError(error, mayTellPlayer);
}

// ---- the banner

DownloadBanner::DownloadBanner(const String& text)
    : _banner(Templates::Create("UI/Title/Prefab/BackGroundDL")),
      _downloadText(_banner->Find("SafeAreaPanel/Text")->Get<TextElement>()),
      _progressText(_banner->Find("SafeAreaPanel/TextNum")->Get<TextElement>()) {
  _banner->KeepAcrossScenes();
  _downloadText->text = text;
  for (auto& element : {_downloadText, _progressText}) element->gameObject().SetActive(false);
}

DownloadBanner::~DownloadBanner() {
  if (_banner) _banner->Destroy();
}

void DownloadBanner::Update(float percent) {
  _hasBegun = true;
  if (!_banner) return;
  for (auto& element : {_downloadText, _progressText}) element->gameObject().SetActive(true);
  _progressText->text = DataDownloadUtility::PercentText(percent);
}

void DownloadBanner::End() { DestroyLater(std::exchange(_banner, nullptr)); }

TaskOf<bool> DownloadBanner::HandleError(Ref<DownloadError> error, bool mayTellPlayer) {
  if (!_hasBegun) return DownloadView::HandleError(error, mayTellPlayer);
  // The player plays on. Without a network, the download tries again; any other lasting error ends it silently.
  bool isOffline = error->IsNetworkError() || error->Code() == DownloadErrorCode::NO_LIST_INFO;
  if (error->networkError.offer == DownloadError::TITLE || (mayTellPlayer && !isOffline)) return {};
  return TryAgainAfter(3);
}

}  // namespace velden
