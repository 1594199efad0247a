#include "engine/app/clock_watch.h"

#include <time.h>

#include <cstdlib>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {
namespace {

std::int64_t MillisecondsOf(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return time.tv_sec * std::int64_t(1000) + time.tv_nsec / 1'000'000;
}

}  // namespace

std::int64_t ClockWatch::UnixMilliseconds() { return MillisecondsOf(CLOCK_REALTIME); }

std::int64_t ClockWatch::MillisecondsAsleep() {
  std::int64_t awake = MillisecondsOf(CLOCK_MONOTONIC);
  return MillisecondsOf(CLOCK_BOOTTIME) - awake;
}

void ClockWatch::SetWorldDate(std::int64_t millisecondsAsleep, std::int64_t unixMilliseconds) {
  // Smaller differences arise because the two clocks are read one after the other.
  constexpr std::int64_t SmallestCorrection = 1000;
  World& world = World::Current();
  std::int64_t ahead = unixMilliseconds - world.UnixMilliseconds();
  if (std::abs(ahead) >= SmallestCorrection) world.startedAt += ahead;
  if (millisecondsAsleep - _millisecondsAsleep < SmallestCorrection) return;
  _millisecondsAsleep = millisecondsAsleep;
  DoubtConnections();
}

}  // namespace velden
