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

void ClockWatch::SetWorldDate(std::int64_t asleep, std::int64_t date) {
  constexpr std::int64_t Least = 1000;  // two clocks are never read at quite the same time
  World& world = World::Current();
  std::int64_t ahead = date - world.UnixMilliseconds();
  if (std::abs(ahead) >= Least) world.startedAt += ahead;
  if (asleep - _asleep < Least) return;
  _asleep = asleep;
  DoubtConnections();
}

}  // namespace velden
