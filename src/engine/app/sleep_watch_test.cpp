#include "engine/app/sleep_watch.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"

namespace velden {
namespace {

TEST(SleepWatchTest, TheDateGoesOnWhileTheMachineSleepsAndTheFramesDoNot) {
  World world;
  constexpr std::int64_t Earlier = 5'000'000, Night = 8 * 3600 * 1000;
  SleepWatch sleep(Earlier);
  std::int64_t evening = world.UnixMilliseconds();
  sleep.Look(Earlier + 3);
  EXPECT_EQ(world.UnixMilliseconds(), evening);
  for (int look = 0; look < 2; ++look) sleep.Look(Earlier + Night);
  EXPECT_EQ(world.UnixMilliseconds(), evening + Night);
  EXPECT_EQ(world.time, 0);
  EXPECT_EQ(world.unscaledTime, 0);
  sleep.Look(Earlier + 2 * Night);
  EXPECT_EQ(world.UnixMilliseconds(), evening + 2 * Night);
}

}  // namespace
}  // namespace velden
