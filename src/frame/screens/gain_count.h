// A gain that is counted up by the game's time, at so many a second. A large one is counted faster, so that nobody
// waits for it.
//
//   for (GainCount count(exp, 30, 2); !count.IsOver(); co_await NextFrame()) ShowGain(count.Advance());
#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/objects/world.h"

namespace velden {

class GainCount {
 public:
  GainCount(std::uint32_t gain, double perSecond, double maxSeconds)
      : _gain(gain), _perSecond(std::max(perSecond, gain / maxSeconds)) {}
  bool IsOver() const { return _reached == _gain; }
  std::uint32_t Advance() {  // by a frame; gives what has been reached
    _seconds += World::Current().deltaTime;
    return _reached = static_cast<std::uint32_t>(std::min<double>(_gain, _seconds * _perSecond));
  }

 private:
  std::uint32_t _gain, _reached = 0;
  double _perSecond, _seconds = 0;
};

}  // namespace velden
