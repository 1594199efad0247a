#include "battle/staging/time_scale_controller.h"

#include "basics/define.h"
#include "engine/objects/world.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

void BattleTimeScaleController::SetOriginResolutionAndFps() {
  auto eco = EcoPerformanceManager::Instance();
  eco->SetResolution(eco->BeforeScreenResolutionType, /*isSave=*/true, /*isSaveBefore=*/true);
  eco->SetFrameRate(eco->BeforeFrameRate, /*isSave=*/true, /*isSaveBefore=*/true);
}

void BattleTimeScaleController::ChangeTimeScale() const {
  float& scale = World::Current().timeScale;
  if (_isHalted) {
    scale = TIME_SCALE_PAUSE;
    return;
  }
  scale = _isAutoLapMode ? TIME_SCALE_AUTO_LAP : TIME_SCALE_OF_SPEED[SlotOf(SpeedType)];
  if (_isAutoLapMode || SpeedType != SPEED_TYPE::SPEED_MAX) return;  // laps have the eco mode's own cost
  auto eco = EcoPerformanceManager::Instance();
  eco->SetResolution(Common::Define::ScreenResolution::LOW, /*isSave=*/false, /*isSaveBefore=*/false);
  eco->SetFrameRate(EcoPerformanceManager::FrameRateQuality::LOW, /*isSave=*/false, /*isSaveBefore=*/false);
}

void BattleTimeScaleController::On(const cue::Controls& controls) {
  if (SpeedType == SPEED_TYPE::SPEED_MAX && controls.speed != SpeedType) SetOriginResolutionAndFps();
  if (SlotOf(controls.speed) < std::size(TIME_SCALE_OF_SPEED)) SpeedType = controls.speed;  // it may come from a file
  _isAutoLapMode = controls.isAutoLap;
  ChangeTimeScale();
}

void BattleTimeScaleController::On(const cue::Halt& halt) {
  _isHalted = halt.isHalted;
  ChangeTimeScale();
}

void BattleTimeScaleController::On(const cue::Moment& moment) {
  if (moment.kind == cue::Moment::LEAVING || moment.kind == cue::Moment::FAILED_RESULT) SetOriginResolutionAndFps();
}

void BattleTimeScaleController::On(const cue::HitPause& pause) { _nextHitTime = World::Current().time + pause.seconds; }

bool BattleTimeScaleController::IsBusy(Lane lane) const {
  return lane == Lane::HIT && World::Current().time < _nextHitTime;
}

void BattleTimeScaleController::Destroyed() {
  gameObject().world().timeScale = 1;
  bool isSlowed = SpeedType == SPEED_TYPE::SPEED_MAX && !_isAutoLapMode;  // as where an error leads to the title
  if (isSlowed && EcoPerformanceManager::CheckInstance()) SetOriginResolutionAndFps();
}

}  // namespace velden
