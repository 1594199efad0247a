#include "frame/screens/gain_count.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

// It used to count one point a frame, which took twice as long at 30 frames a second.
TEST(GainCountTest, AGainIsCountedInTheSameTimeAtEveryFrameRate) {
  for (auto [gain, seconds] : {std::pair(60u, 1.0), {1u, 0.0}, {6'000u, 2.0}, {4'000'000'000u, 2.0}})
    for (int rate : {20, 30, 60}) {
      World world;
      int frames = 0;
      for (GainCount count(gain, /*perSecond=*/60, /*mostSeconds=*/2); !count.IsOver(); ++frames) {
        world.Frame(1.0 / rate);
        EXPECT_LE(count.Advance(), gain);
      }
      EXPECT_NEAR(frames / static_cast<double>(rate), seconds, 1.01 / rate) << gain << " at " << rate;
    }
}

}  // namespace
}  // namespace velden
