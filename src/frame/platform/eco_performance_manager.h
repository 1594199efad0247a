// How much the device is asked to do: the frame rate, and the resolution in which battles and characters are drawn.
//
//   EcoPerformanceManager::Instance()->Boot();             // once the player's files can be read
//   PerformanceHold hold(FrameRateQuality::HIGH);          // until it ends, whatever the player has chosen
//
// Each setting has three values: the current one, the one to return to after a screen's temporary change ("Before"),
// and the stored one, which a choice of the player changes even while something holds the current one low.
#pragma once
#include "basics/define.h"
#include "basics/singleton.h"
#include "engine/values/enums.h"
#include "frame/platform/eco_performance_stop_watch.h"
#include "frame/platform/eco_save_data.h"

namespace velden {

// Formerly EcoPerforManceManager_FrameRateQuality.
VELDEN_ENUM(EcoPerformanceManager_FrameRateQuality, NONE = -1, LOW = 0, MIDDLE, MIDDLE_HIGH, HIGH, NUM)

// Formerly EcoPerforManceManager_CallbackInfo.
struct EcoPerformanceManager_CallbackInfo {
  Action<Common_Define_ScreenResolution> callbackFunc;
  bool isUseOnlyCurrentScene = true;  // forgotten with the scene that asked
};

class EcoPerformanceManager : public SingletonSceneComponent<EcoPerformanceManager> {
 public:
  using FrameRateQuality = EcoPerformanceManager_FrameRateQuality;
  using ScreenResolution = Common_Define_ScreenResolution;
  using CallbackInfo = EcoPerformanceManager_CallbackInfo;
  using SaveDataType = EcoSaveData::SaveDataType;
  static constexpr std::array FrameRateValue{20, 30, 45, 60};  // by FrameRateQuality

  void Boot();
  void SetFrameRate(FrameRateQuality quality, bool isSave, bool isSaveBefore);
  void SetResolution(ScreenResolution type, bool isSave, bool isSaveBefore);
  void SetSavedFrameRate();
  void SetSavedResolution();
  static bool IsEcoMode(ScreenResolution type) { return type == ScreenResolution::VERY_LOW; }
  void SetBeforeFrameRate(FrameRateQuality quality);  // both are stored, too
  void SetBeforeResolution(ScreenResolution type);
  void AddCallback(CallbackInfo info) { _callbacks.push_back(std::move(info)); }  // called when the resolution changes

  // The size in which 3D views are drawn; the width follows the screen's shape.
  std::int32_t ScreenResolutionHeight() const { return GetScreenHeight(ScreenResolutionType); }
  std::int32_t ScreenResolutionWidth() const { return GetScreenWidth(ScreenResolutionType); }
  static std::int32_t GetScreenHeight(ScreenResolution type);
  std::int32_t GetScreenWidth(ScreenResolution type) const;

  // The device is measured once (terminal_spec_checker.h).
  void SetSavedSpecChecked(bool isChecked);
  bool IsSpecChecked() const;
  void SetSavedDefaultResolution(ScreenResolution type);
  ScreenResolution GetSavedDefaultResolution() const;
  bool Save();  // false: it can't

  ScreenResolution ScreenResolutionType = ScreenResolution::MIDDLE,
                   BeforeScreenResolutionType = ScreenResolution::MIDDLE;
  FrameRateQuality FrameRate = FrameRateQuality::MIDDLE, BeforeFrameRate = FrameRateQuality::MIDDLE;

  static std::int64_t GetCurrentMemoryAllocateSize();  // bytes
  static void UnloadUnusedAsset();

  // Around the phases of a battle's start; they measure nothing here.
  static void StartStopWatch(const String&) {}
  static void EndStopWatch(const String&, const String&) {}
  EcoPerformanceStopWatch StopWatch;  // for developers' own measurements

  void FirstFrame() override;
  void Update() override;

 private:
  void Store(EcoSaveData::SaveDataType type, std::int32_t value);
  Ref<EcoSaveData> _saveData;  // null before Boot
  std::vector<CallbackInfo> _callbacks;
  float _aspectRatio = 0.5625f;
};

class PerformanceHold {
 public:
  using Manager = EcoPerformanceManager;
  explicit PerformanceHold(Manager::FrameRateQuality frameRate,
                           std::optional<Manager::ScreenResolution> resolution = {});
  PerformanceHold(const PerformanceHold&) = delete;
  ~PerformanceHold();
};

}  // namespace velden
