#include "boot/download/download_plugins.h"

#include "basics/helper_behaviors.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/safe_area_bounds.h"
#include "frame/screens/ui_camera.h"
#include "storage/download/download_error.h"

namespace velden {

static void DestroyLater(Ptr<GameObject> object) {  // long enough to see the end
  World::Current().Create<Utility_DelayCallbackBehavior>("")->Run("DestroyLater", 0.15f, [object] {
    if (object) object->Destroy();
  });
}

Task DataDownloadPlugin::DelayAction(float waitTime, Action<> action) {
  co_await Seconds(waitTime);
  action();
}

void DataDownloadPlugin::CallLater(Ptr<Component> owner, float waitTime, const Action<>& action) {
  if (!owner) return action();
  owner->StartTask(DelayAction(waitTime, action));
}

bool DataDownloadPlugin::HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback, bool showPopup,
                                     Ptr<Component> owner) {
  if (showPopup)
    DataDownloadUtility::ShowErrorPopup(errorInfo, [errorHandledCallback](bool isRetry) {
      if (isRetry) errorHandledCallback();
    });
  else
    CallLater(owner, 1, errorHandledCallback);
  return true;
}

// ---- the gauge

void DataDownloadPluginNormal::ProcessEvent(EventType eventType, const DataDownloadContextParam&) {
  switch (eventType) {
    case EventType::INIT:
      _fast.emplace(EcoPerformanceManager::FrameRateQuality::HIGH);
      return CreateGauge();
    case EventType::DESTROY:
      if (_dlGaugeSlider) {
        Show(DivideCount);
        DestroyLater(&_dlGaugeSlider->gameObject());
      }
      [[fallthrough]];
    case EventType::DESTROY_IMMEDIATE:
      return _fast.reset();
  }
}

void DataDownloadPluginNormal::CreateGauge() {
  World& world = World::Current();
  _canvas = world.Find("UICanvas");
  if (!_canvas) {
    _canvas = world.New("UICanvas");
    _canvas->Add<Canvas>()->sortingOrder = 100;
    _canvas->Add<UICanvasSetupController>();
    _canvas->NewChild("SafeAreaPanel")->Add<SafeAreaBounds>();
  }
  if (_dlGaugeSlider) return;
  GameObject* panel = _canvas->Find("SafeAreaPanel");
  _dlGaugeSlider = Templates::Create<Slider>("UI/Title/Prefab/DlGauge", panel ? panel : _canvas.get());
  _dlLabel = _dlGaugeSlider->gameObject().Find("Texts/Label")->Get<TextElement>();
  _dlProgressText = _dlGaugeSlider->gameObject().Find("Texts/ProgressText")->Get<TextElement>();
  _dlGaugeSlider->maxValue = DivideCount;
  Show(0);
}

void DataDownloadPluginNormal::Show(std::int32_t value) {
  _dlGaugeSlider->SetValue(static_cast<float>(value));
  _dlProgressText->text = DataDownloadUtility::CreateProgressText(static_cast<float>(value) / DivideCount * 100);
}

void DataDownloadPluginNormal::Update(const DataDownloadContextParam& context) {
  if (context.IsDownloading && !_fast) _fast.emplace(EcoPerformanceManager::FrameRateQuality::HIGH);
  if (!context.IsDownloading || !_dlGaugeSlider) return;
  _dlLabel->text = "データをダウンロードしています";
  auto& info = context.ProgressInfo;
  Show(info.TotalDlFileCount ? static_cast<std::int32_t>(info.GetProgress() / 100 * DivideCount) : DivideCount);
}

bool DataDownloadPluginNormal::HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback,
                                           bool showPopup, Ptr<Component> owner) {
  if (showPopup) _fast.reset();
  return DataDownloadPlugin::HandleError(errorInfo, errorHandledCallback, showPopup, owner);
}

// ---- the banner

void DataDownloadPluginBackgroundDL::SetMode(Mode mode) {
  _mode = mode;
  if (_banner && mode == Mode::DONT_DESTROY) _banner->KeepAcrossScenes();
}

void DataDownloadPluginBackgroundDL::ProcessEvent(EventType eventType, const DataDownloadContextParam&) {
  switch (eventType) {
    case EventType::INIT: {
      _banner = Templates::Create("UI/Title/Prefab/BackGroundDL");
      SetMode(_mode);
      auto text = [this](const char* name, const String& content) {
        auto* element = _banner->Find(name)->Get<TextElement>();
        element->text = content;
        element->gameObject().SetActive(false);
        return element;
      };
      _downloadText = text("SafeAreaPanel/Text", _formatText);
      _progressText = text("SafeAreaPanel/TextNum", BuildFormatText(0));
      return;
    }
    case EventType::DESTROY:
      return DestroyLater(_banner);
    case EventType::DESTROY_IMMEDIATE:
      if (_banner) _banner->Destroy();
      return;
  }
}

void DataDownloadPluginBackgroundDL::Update(const DataDownloadContextParam& context) {
  _hasBegun |= context.IsDownloading;
  if (!context.IsDownloading || !_banner) return;
  auto& info = context.ProgressInfo;
  _downloadText->gameObject().SetActive(true);
  _progressText->gameObject().SetActive(true);
  _progressText->text = BuildFormatText(info.TotalDlFileCount ? info.GetProgress() : 100);
}

bool DataDownloadPluginBackgroundDL::HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback,
                                                 bool showPopup, Ptr<Component> owner) {
  using CODE = DLErrorInfo::ERROR_CODE;
  if (_hasBegun) {
    // The download ends here and the player goes on: also where a file comes damaged each time.
    if (errorInfo->networkError.offer == DLErrorInfo::TITLE || (showPopup && !errorInfo->IsNetworkError()))
      return false;
    if (errorInfo->Code() != CODE::NO_DLLIST_INFO && errorInfo->Code() != CODE::OTHER) {
      CallLater(owner, 3, errorHandledCallback);
      return true;
    }
  }
  return DataDownloadPlugin::HandleError(errorInfo, errorHandledCallback, showPopup, owner);
}

}  // namespace velden
