// What the player sees of a download, and what he is asked when something fails. It disappears with its object.
#pragma once
#include "boot/download/download_utility.h"
#include "engine/objects/task.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

class GameObject;
class Slider;
class TextElement;
struct DownloadError;

class DownloadView {
 public:
  virtual ~DownloadView() = default;
  virtual void Update(float percent) = 0;  // in each frame while files come
  virtual void End() {}                    // nothing more comes; the view stays a moment longer
  // Waits until the next try or, with `mayTellPlayer`, asks the player. False: the download ends here.
  virtual TaskOf<bool> HandleError(Ref<DownloadError> error, bool mayTellPlayer);
};

// A gauge at the bottom of the screen. It also asks for the highest frame rate.
class DownloadGauge : public DownloadView {
 public:
  static constexpr std::int32_t GaugeSteps = 1000;
  DownloadGauge();
  ~DownloadGauge() override;
  void Update(float percent) override;
  void End() override;
  TaskOf<bool> HandleError(Ref<DownloadError> error, bool mayTellPlayer) override;

 private:
  void Show(float percent);

  std::optional<PerformanceHold> _highFrameRate;
  Ptr<Slider> _gauge;
  Ptr<TextElement> _label, _progressText;
};

// A small banner, shown while the player does something else.
class DownloadBanner : public DownloadView {
 public:
  explicit DownloadBanner(const String& text);
  ~DownloadBanner() override;
  void Update(float percent) override;
  void End() override;
  TaskOf<bool> HandleError(Ref<DownloadError> error, bool mayTellPlayer) override;

 private:
  Ptr<GameObject> _banner;
  Ptr<TextElement> _downloadText, _progressText;
  bool _hasBegun = false;  // until then the player waits at the title
};

}  // namespace velden
