// For developers: how long something takes, by its name.
//
//   StopWatch.StartStopWatch("MasterLoad");
//   Log::Debug(ToText(StopWatch.EndStopWatch("MasterLoad")));
#pragma once
#include <chrono>

#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

class EcoPerformanceStopWatch {
 public:
  void StartStopWatch(const String& name) {  // a running watch is not restarted
    if (!_stopWatchList.ContainsKey(name)) _stopWatchList.Add(name, Clock::now());
  }

  std::int64_t EndStopWatch(const String& name) {  // in units of 100 nanoseconds; 0: it wasn't started
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
    const Clock::time_point* start = _stopWatchList.Find(name);
    if (!start) return 0;
    std::int64_t ticks = std::chrono::duration_cast<Ticks>(Clock::now() - *start).count();
    _stopWatchList.Remove(name);
    return ticks;
  }

 private:
  using Clock = std::chrono::steady_clock;
  Dictionary<String, Clock::time_point> _stopWatchList = Dictionary<String, Clock::time_point>::Empty();
};

}  // namespace velden
