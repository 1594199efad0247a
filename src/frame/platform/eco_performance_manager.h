// How much the device is asked to do: the frame rate, and the resolution in which battles and characters are drawn.
//
//   EcoPerformanceManager::Instance()->LoadSettings();  // once the player's files can be read
//   PerformanceHold hold(FrameRateQuality::HIGH);       // until it ends, whatever the player has chosen
//
// The player's choice ("Chosen") applies unless a PerformanceHold sets something else. The newest hold wins.
#pragma once
#include "basics/define.h"
#include "basics/singleton.h"
#include "engine/values/enums.h"
#include "frame/platform/eco_performance_stop_watch.h"
#include "frame/platform/eco_save_data.h"

namespace velden {

struct EcoPerformanceManager_ResolutionListener {
  Action<ScreenResolution> onResolution;
  bool endsWithScene = true;  // the listener is dropped when the scene ends
};

class PerformanceHold;

class EcoPerformanceManager : public SingletonSceneComponent<EcoPerformanceManager> {
 public:
  VELDEN_ENUM_IN(FrameRateQuality, NONE = -1, LOW = 0, MIDDLE, MIDDLE_HIGH, HIGH, COUNT)
  using ResolutionListener = EcoPerformanceManager_ResolutionListener;
  using SaveDataType = EcoSaveData::SaveDataType;
  static constexpr std::array FramesPerSecond{20, 30, 45, 60};  // by FrameRateQuality

  void LoadSettings();
  void SetFrameRate(FrameRateQuality quality);  // the player's choice, which Save stores
  void SetResolution(ScreenResolution type);
  void ChooseFrameRateForLater(FrameRateQuality quality);  // the same, but in force only from the next change on
  void ChooseResolutionForLater(ScreenResolution type);
  static bool IsEcoMode(ScreenResolution type) { return type == ScreenResolution::VERY_LOW; }
  void WhenResolutionChanges(ResolutionListener listener) { _resolutionListeners.push_back(std::move(listener)); }

  // The size in which 3D views are drawn; the width follows the screen's shape.
  std::int32_t ScreenResolutionHeight() const { return HeightAt(Resolution); }
  std::int32_t ScreenResolutionWidth() const { return WidthAt(Resolution); }
  static std::int32_t HeightAt(ScreenResolution type);
  std::int32_t WidthAt(ScreenResolution type) const;

  // The device is measured once (boot/resolution_chooser.h).
  void SetDeviceMeasured(bool isMeasured);
  bool IsDeviceMeasured() const;
  void SetDefaultResolution(ScreenResolution type);
  ScreenResolution DefaultResolution() const;
  bool Save();  // false: it can't

  ScreenResolution Resolution = ScreenResolution::MIDDLE, ChosenResolution = ScreenResolution::MIDDLE;
  FrameRateQuality FrameRate = FrameRateQuality::MIDDLE, ChosenFrameRate = FrameRateQuality::MIDDLE;

  static std::int64_t MemoryInUse();  // bytes

  // Around the phases of a battle's start; they measure nothing here.
  static void StartStopWatch(const String&) {}
  static void EndStopWatch(const String&, const String&) {}
  EcoPerformanceStopWatch StopWatch;  // for developers' own measurements

  void FirstFrame() override;
  void Update() override;

 private:
  friend PerformanceHold;
  void Apply();
  void Store(EcoSaveData::SaveDataType type, std::int32_t value);
  Ref<EcoSaveData> _saveData;  // null before LoadSettings
  std::vector<ResolutionListener> _resolutionListeners;
  std::vector<const PerformanceHold*> _holds;  // the newest is the last
  float _aspectRatio = 0.5625f;
};

// Without a resolution it holds only the frame rate.
class PerformanceHold {
 public:
  using Manager = EcoPerformanceManager;
  explicit PerformanceHold(Manager::FrameRateQuality frameRate, std::optional<ScreenResolution> resolution = {});
  PerformanceHold(const PerformanceHold&) = delete;
  ~PerformanceHold();

 private:
  friend Manager;
  Manager::FrameRateQuality _frameRate;
  std::optional<ScreenResolution> _resolution;
};

}  // namespace velden
