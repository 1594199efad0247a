// What the player sees of a download. DataDownloadController reports to one of these each frame.
#pragma once
#include "boot/download/download_utility.h"
#include "engine/objects/component.h"
#include "engine/values/enums.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

class GameObject;
class Slider;
class TextElement;

struct DataDownloadContextParam {
  DataDownloadUtility::ProgressInfo ProgressInfo;
  bool IsDownloading = false;
};

VELDEN_ENUM(DataDownloadPlugin_EventType, INIT, DESTROY, DESTROY_IMMEDIATE)

class DataDownloadPlugin {
 public:
  using EventType = DataDownloadPlugin_EventType;
  virtual ~DataDownloadPlugin() = default;
  virtual void ProcessEvent(EventType eventType, const DataDownloadContextParam& context) = 0;
  virtual void Update(const DataDownloadContextParam& context) = 0;
  // The callback tries again. It may run on `owner`, which may be null; without `showPopup` nobody is asked. False: the
  // download has ended here.
  virtual bool HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback, bool showPopup,
                           Ptr<Component> owner);

 protected:
  static Task DelayAction(float waitTime, Action<> action);                             // seconds of game time
  static void CallLater(Ptr<Component> owner, float waitTime, const Action<>& action);  // at once without an owner
};

// A gauge below everything else, and as many frames as the device can do.
class DataDownloadPluginNormal : public DataDownloadPlugin {
 public:
  static constexpr std::int32_t DivideCount = 1000;  // the gauge's steps
  void ProcessEvent(EventType eventType, const DataDownloadContextParam& context) override;
  void Update(const DataDownloadContextParam& context) override;
  bool HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback, bool showPopup,
                   Ptr<Component> owner) override;

 private:
  void CreateGauge();
  void Show(std::int32_t value);
  std::optional<PerformanceHold> _fast;
  Ptr<GameObject> _canvas;
  Ptr<Slider> _dlGaugeSlider;
  Ptr<TextElement> _dlLabel, _dlProgressText;
};

VELDEN_ENUM(DataDownloadPluginBackgroundDL_Mode, NORMAL, DONT_DESTROY, NUM)

// A small banner, while the player does something else.
class DataDownloadPluginBackgroundDL : public DataDownloadPlugin {
 public:
  using Mode = DataDownloadPluginBackgroundDL_Mode;
  explicit DataDownloadPluginBackgroundDL(const String& formatText) : _formatText(formatText) {}
  void SetMode(Mode mode);  // DONT_DESTROY: the banner stays while the scenes change
  String BuildFormatText(float progress) const { return DataDownloadUtility::CreateProgressText(progress); }

  void ProcessEvent(EventType eventType, const DataDownloadContextParam& context) override;
  void Update(const DataDownloadContextParam& context) override;
  bool HandleError(const Ref<DLErrorInfo>& errorInfo, Action<> errorHandledCallback, bool showPopup,
                   Ptr<Component> owner) override;

 private:
  Ptr<GameObject> _banner;
  Ptr<TextElement> _downloadText, _progressText;
  Mode _mode = Mode::NORMAL;
  bool _hasBegun = false;  // until then the player waits at the title
  String _formatText;
};

// Shows nothing: the movie's scene shows the progress itself.
class DataDownloadPluginMoviePlaying : public DataDownloadPlugin {
 public:
  void ProcessEvent(EventType, const DataDownloadContextParam&) override {}
  void Update(const DataDownloadContextParam&) override {}
};

}  // namespace velden
