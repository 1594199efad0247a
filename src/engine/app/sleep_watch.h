// While the machine sleeps, the clock of the frames stands still, but the date goes on:
//
//   SleepWatch sleep;
//   sleep.Look();  // before each frame
#pragma once
#include <cstdint>

namespace velden {

class SleepWatch {
 public:
  SleepWatch() : SleepWatch(MillisecondsAsleep()) {}
  explicit SleepWatch(std::int64_t asleep) : _asleep(asleep) {}
  void Look() { Look(MillisecondsAsleep()); }
  void Look(std::int64_t asleep);  // sets the world's date on, and no animation jumps

 private:
  static std::int64_t MillisecondsAsleep();  // since the machine was started
  std::int64_t _asleep;
};

}  // namespace velden
