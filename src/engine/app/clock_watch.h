// The clock that times frames stops while the machine sleeps, and doesn't notice when the machine's date is corrected.
// So the world's date is compared with the machine's before each frame:
//
//   ClockWatch clock;
//   clock.SetWorldDate();  // before each frame
#pragma once
#include <cstdint>

namespace velden {

class ClockWatch {
 public:
  ClockWatch() : ClockWatch(MillisecondsAsleep()) {}
  explicit ClockWatch(std::int64_t millisecondsAsleep) : _millisecondsAsleep(millisecondsAsleep) {}
  void SetWorldDate() { SetWorldDate(MillisecondsAsleep(), UnixMilliseconds()); }
  // Sets the world's date by the machine's. The world's time doesn't change, so no animation jumps.
  void SetWorldDate(std::int64_t millisecondsAsleep, std::int64_t unixMilliseconds);

  static std::int64_t UnixMilliseconds();  // the machine's date now

 private:
  static std::int64_t MillisecondsAsleep();  // since the machine was started
  std::int64_t _millisecondsAsleep;
};

}  // namespace velden
