#include "boot/frame_rate_meter.h"

#include <cmath>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(FrameRateMeter)

void FrameRateMeter::Start(float checkInterval) {
  _elapsedTime = 0;
  _checkInterval = checkInterval;
  _isMeasuring = true;
}

void FrameRateMeter::Update() {
  if (!_isMeasuring) return;
  ++_frameCount;
  _elapsedTime += World::Current().unscaledDeltaTime;
  if (_elapsedTime <= _checkInterval) return;
  FrameRate = std::round(double{static_cast<float>(_frameCount) / _elapsedTime} * 10) / 10;
  _frameCount = 0;
  _elapsedTime -= _checkInterval;  // the rest counts for the next interval
}

}  // namespace velden
