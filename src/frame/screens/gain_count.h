// Counts up a gain in game time, at a given number a second. Large gains are counted faster, so that nobody has to
// wait.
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
  std::uint32_t Advance() {  // by one frame; gives the count so far
    _seconds += World::Current().deltaTime;
    return _reached = static_cast<std::uint32_t>(std::min<double>(_gain, _seconds * _perSecond));
  }

 private:
  std::uint32_t _gain, _reached = 0;
  double _perSecond, _seconds = 0;
};

}  // namespace velden
