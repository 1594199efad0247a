// The frames have a clock of their own. It stands still while the machine sleeps, and knows nothing of a wrong date
// that is set right:
//
//   ClockWatch clock;
//   clock.SetWorldDate();  // before each frame
#pragma once
#include <cstdint>

namespace velden {

class ClockWatch {
 public:
  ClockWatch() : ClockWatch(MillisecondsAsleep()) {}
  explicit ClockWatch(std::int64_t asleep) : _asleep(asleep) {}
  void SetWorldDate() { SetWorldDate(MillisecondsAsleep(), UnixMilliseconds()); }
  // Sets the world's date by the machine's, and no animation jumps.
  void SetWorldDate(std::int64_t asleep, std::int64_t date);

  static std::int64_t UnixMilliseconds();  // as the machine has it now

 private:
  static std::int64_t MillisecondsAsleep();  // since the machine was started
  std::int64_t _asleep;
};

}  // namespace velden
