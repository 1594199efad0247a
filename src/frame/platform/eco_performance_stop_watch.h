// For developers: measures how long a named thing takes, by the world's clock, which ticks once a frame.
//
//   StopWatch.StartStopWatch("MasterLoad");
//   Log::Debug(ToText(StopWatch.EndStopWatch("MasterLoad")));
#pragma once
#include <cmath>

#include "engine/objects/world.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

class EcoPerformanceStopWatch {
 public:
  void StartStopWatch(const String& name) {  // a running watch is not restarted
    if (!_startTimes.ContainsKey(name)) _startTimes.Add(name, World::Current().unscaledTime);
  }

  std::int64_t EndStopWatch(const String& name) {  // in units of 100 nanoseconds; 0: it wasn't started
    const double* start = _startTimes.Find(name);
    if (!start) return 0;
    std::int64_t ticks = std::llround((World::Current().unscaledTime - *start) * 1e7);
    _startTimes.Remove(name);
    return ticks;
  }

 private:
  Dictionary<String, double> _startTimes = Dictionary<String, double>::Empty();
};

}  // namespace velden
