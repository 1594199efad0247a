// Counts how many frames a second are really shown.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class FrameRateMeter : public Component {
 public:
  void Start(float checkInterval);  // seconds of each measurement; they follow one another
  void Stop() { _isMeasuring = false; }
  double FrameRate = 0;  // of the last whole interval; 0: none has passed yet
  void Update() override;

 private:
  float _checkInterval = 0.5f, _elapsedTime = 0;
  std::int32_t _frameCount = 0;
  bool _isMeasuring = false;
};

}  // namespace velden
