#include "engine/app/sleep_watch.h"

#include <time.h>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

std::int64_t SleepWatch::MillisecondsAsleep() {
  auto now = [](clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return time.tv_sec * std::int64_t(1000) + time.tv_nsec / 1'000'000;
  };
  std::int64_t awake = now(CLOCK_MONOTONIC);
  return now(CLOCK_BOOTTIME) - awake;
}

void SleepWatch::Look(std::int64_t asleep) {
  constexpr std::int64_t Nap = 1000;  // the two clocks are never read at quite the same time
  std::int64_t slept = asleep - _asleep;
  if (slept < Nap) return;
  _asleep = asleep;
  World::Current().startedAt += slept;
  DoubtConnections();
}

}  // namespace velden
