#include "battle/staging/battle_speed.h"

#include "engine/objects/world.h"

namespace velden {

void BattleSpeed::ChangeTimeScale() {
  World::Current().timeScale = _halt.isHalted   ? TimeScalePause
                               : _isAutoLapMode ? TimeScaleAutoLap
                                                : TimeScaleOfSpeed[SlotOf(_speed)];
  if (_speed != SPEED_TYPE::SPEED_MAX || _isAutoLapMode || _halt.isMenuOpen)  // the laps' overlay sets it even lower
    _lowQuality.reset();
  else if (!_lowQuality)
    _lowQuality.emplace(EcoPerformanceManager::FrameRateQuality::LOW, ScreenResolution::LOW);
}

void BattleSpeed::On(const cue::Controls& controls) {
  if (SlotOf(controls.speed) < std::size(TimeScaleOfSpeed)) _speed = controls.speed;  // it may come from a file
  _isAutoLapMode = controls.isAutoLap;
  ChangeTimeScale();
}

void BattleSpeed::On(const cue::Halt& halt) {
  _halt = halt;
  ChangeTimeScale();
}

void BattleSpeed::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  if (moment.kind == LEAVING && _halt.isHalted) On(cue::Halt{});  // or the fade out would stand still, too
  // The picture behind the result is taken in the quality that the player has chosen.
  if (moment.kind == WIN_SCREENSHOT || moment.kind == LEAVING || moment.kind == FAILED_RESULT) _lowQuality.reset();
}

void BattleSpeed::On(const cue::HitPause& pause) { _nextHitTime = World::Current().time + pause.seconds; }

bool BattleSpeed::IsBusy(Lane lane) const {
  return lane == Lane::HIT && !EndsThisFrame(static_cast<float>(_nextHitTime - World::Current().time));
}

void BattleSpeed::Destroyed() { gameObject().world().timeScale = 1; }

}  // namespace velden
