// The speed of the battle's time: the player's choice, that of auto laps, and the pause.
#pragma once
#include "battle/staging/screen_part.h"
#include "frame/platform/eco_performance_manager.h"

namespace velden {

class BattleSpeed : public ScreenPart<BattleSpeed> {
 public:
  static constexpr float TimeScaleOfSpeed[] = {1, 1.5f, 2, 5}, TimeScalePause = 0, TimeScaleAutoLap = 5;

  void On(const cue::Controls& controls);
  void On(const cue::Halt& halt);
  void On(const cue::Moment& moment);
  void On(const cue::HitPause& pause);
  bool IsBusy(Lane lane) const override;
  void Destroyed() override;

 private:
  void ChangeTimeScale();

  SPEED_TYPE _speed = SPEED_TYPE::SPEED_1;
  bool _isAutoLapMode = false;
  cue::Halt _halt{};
  std::optional<PerformanceHold> _lowQuality;  // held at the top speed, but not in the menu
  double _nextHitTime = 0;
};

}  // namespace velden
