#include "engine/app/clock_watch.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"

namespace velden {
namespace {

TEST(ClockWatchTest, TheDateFollowsTheMachinesAndTheFramesDoNot) {
  World world;
  constexpr std::int64_t Evening = 1'790'000'000'000, Night = 8 * 3600 * 1000, Asleep = 5'000'000;
  world.startedAt = Evening;
  ClockWatch clock(Asleep);
  struct {
    const char* what;
    std::int64_t asleep, date, expected;
  } looks[] = {{"a frame later", Asleep, Evening + 16, Evening},
               {"it has slept", Asleep + Night, Evening + Night, Evening + Night},
               {"it goes on", Asleep + Night, Evening + Night + 16, Evening + Night},
               {"its date was a night behind", Asleep + Night, Evening + 2 * Night, Evening + 2 * Night},
               {"its date was ahead", Asleep + Night, Evening, Evening}};
  for (auto& [what, asleep, date, expected] : looks) {
    clock.SetWorldDate(asleep, date);
    EXPECT_EQ(world.UnixMilliseconds(), expected) << what;
  }
  EXPECT_EQ(world.time + world.unscaledTime, 0);
}

}  // namespace
}  // namespace velden
